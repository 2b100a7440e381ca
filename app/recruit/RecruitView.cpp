#include "recruit/RecruitView.h"

#include "engine/NinePatch.h"
#include "engine/Screen.h"
#include "engine/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "kit/Effect.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "player/BagBO.h"
#include "player/RecruitInfo.h"
#include "recruit/RecruitAwardView.h"
#include "recruit/RecruitOffer.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

using LotteryBO::Drawn;
using LotteryBO::Kind;

namespace {

constexpr const char* Names[] = {"common", "high", "mystery"};
// From the middle of the screen.
constexpr double FigureX = -350, TabX = 390;
constexpr Vec2 OfferPlace = {10, -42};
constexpr double TabPitch = 156;

constexpr double Leave = 0.15, Arrive = 0.25, Pitch = 0.1;

size_t indexOf(Kind kind) {
    return static_cast<size_t>(kind) - 1;
}

/// The first kind that can be drawn from for nothing.
Kind findFree() {
    for (Kind kind : {Kind::Coin, Kind::Ingot}) {
        int number = static_cast<int>(kind);
        if (RecruitInfo::getFreeTimes(number, 1) > 0 && RecruitInfo::getCdTimes(number, 1) <= 0) return kind;
    }
    return Kind::Coin;
}

Action popUp() {
    return sequence({scaleTo(0.15, 1.1), scaleTo(0.08, 0.95), scaleTo(0.08, 1)});
}

} // namespace

RecruitView::RecruitView()
    : UIView("RecruitView", commonImage("recruit/recruit_bg.jpg"))
    , kinds_(session<Lord>().vip >= VipDM::firstWith("unlockLottery") ? 3 : 2)
    , kind_(findFree()) {
    removePanel();
    addTitleView();
    addFigures();
    addTabs();
    addOffer();
    enter();
}

void RecruitView::addFigures() {
    constexpr double Bob = 2;
    for (size_t i = 0; i < kinds_; ++i) {
        Node* slot = place(add<Node>(), middleOf(this) + Vec2{FigureX, -40});
        auto* figure = slot->add<Sprite>(commonImage("recruit/" + std::string(Names[i]) + "_1.png"));
        if (i == indexOf(Kind::Ingot))
            figure->run(repeatForever(
                sequence({moveBy(Bob, {0, 10}, Ease::SineInOut), moveBy(Bob, {0, -10}, Ease::SineInOut)})));
        if (i == indexOf(Kind::HotHero))
            figure->run(repeatForever(
                sequence({scaleTo(Bob, 1.05, Ease::SineInOut), scaleTo(Bob, 1, Ease::SineInOut)})));
        slot->setVisible(i == indexOf(kind_));
        figures_.push_back(slot);
    }
}

void RecruitView::addTabs() {
    double top = (static_cast<double>(kinds_) - 1) / 2 * TabPitch;
    for (size_t i = 0; i < kinds_; ++i) {
        double y = top - static_cast<double>(i) * TabPitch;
        Node* slot = place(add<Node>(), middleOf(this) + Vec2{TabX, y - 40});
        auto choose = [this, i] { setRecruitIndex(static_cast<Kind>(i + 1)); };
        slot->add<ScaleButton>("recruit/" + std::string(Names[i]) + "_sel.png", choose);
        tabs_.push_back(slot);
    }
    mark_ = place(add<NinePatch>(commonImage("chose_bg_2.png"), Size{184, 144}, Rect{26, 27, 1, 1}),
                  tabs_[indexOf(kind_)]->position(), Center);
}

void RecruitView::addOffer() {
    if (offer_) offer_->remove();
    offer_ = place(add<RecruitOffer>(kind_, [this](int times) { recruitCallback(times); }),
                   middleOf(this) + OfferPlace);
    offer_->setScale(0.01);
    offer_->run(popUp());
}

void RecruitView::enter() {
    auto slideIn = [](Node* node, double from, double wait) {
        Vec2 home = node->position();
        node->setPosition(from, home.y);
        node->run(sequence({delay(wait), moveTo(Arrive, home, Ease::BackOut)}));
    };
    slideIn(figures_[indexOf(kind_)], -200, 0);
    double wait = Leave;
    for (Node* tab : tabs_) slideIn(tab, size().width + 200, std::exchange(wait, wait + Pitch));
    mark_->setVisible(false);
    mark_->run(sequence({delay(wait + Arrive), show()}));
}

void RecruitView::setRecruitIndex(Kind kind) {
    if (busy_ || kind == kind_ || indexOf(kind) >= kinds_) return;
    busy_ = true;
    Node* old = figures_[indexOf(kind_)];
    Node* next = figures_[indexOf(kind)];
    kind_ = kind;
    Vec2 home = old->position();
    double outside = -200;
    mark_->setPosition(tabs_[indexOf(kind)]->position());
    old->run(sequence({moveTo(Leave, {outside, home.y}), hide(), moveTo(0, home)}));
    next->setPosition(outside, home.y);
    next->run(sequence({delay(Leave), show(), moveTo(Arrive, home, Ease::BackOut)}));
    offer_->run(sequence({scaleTo(Leave, 0.01), call([this] { addOffer(); })}));
    after(Leave + 0.5, [this] { busy_ = false; });
}

void RecruitView::recruitCallback(int times) {
    if (!busy_) draw(kind_, times);
}

void RecruitView::draw(Kind kind, int times) {
    BagKind currency = LotteryBO::getCurrency(kind);
    if (BagBO::count(currency) < LotteryBO::getCost(kind, times)) {
        if (currency == BAG_KIND_COIN) return ManagerUI::addBuyCoinTipDialog();
        return Toast::show(text("RecruitText", 16));
    }
    LotteryBO::asynDoLottery(
        kind, times, {this, [this, kind, times](const Drawn& drawn) { celebrate(kind, times, drawn); }});
}

void RecruitView::celebrate(Kind kind, int times, const Drawn& drawn) {
    busy_ = true;
    auto show = [this, kind, times, drawn] { showResult(kind, times, drawn); };
    bool wholeEffect = times > 1 || kind == Kind::HotHero;
    playEffect(this, middleOf(this), {"xingxingzhuans_mc", "zhaomu_wujian"},
               wholeEffect ? std::function<void()>(show) : nullptr);
    if (!wholeEffect) after(0.2, show);
}

void RecruitView::showResult(Kind kind, int times, const Drawn& drawn) {
    busy_ = false;
    auto again = [self = Handle<RecruitView>(this), kind, times] {
        if (self) self->draw(kind, times);
    };
    UIDirector::pushUI(make<RecruitAwardView>(kind, times, drawn, again), UIDirector::UI_LEVEL_MIN);
    // One thing is shown over the hall, ten have a hall of their own.
    if (times == 1 && kind != Kind::HotHero) setVisible(true);
}
