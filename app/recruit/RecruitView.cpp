#include "recruit/RecruitView.h"

#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Scene.h"
#include "engine/world/Touch.h"
#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "kit/CoverEffect.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "player/BagBO.h"
#include "player/shops/RecruitInfo.h"
#include "recruit/RecruitAwardView.h"
#include "recruit/RecruitOffer.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <cmath>

using LotteryBO::Drawn;
using LotteryBO::Kind;

namespace {

constexpr const char* Names[] = {"common", "high", "mystery"};
// From the middle of the screen.
constexpr double FigureX = -350, TabX = 390, Lower = -40;
constexpr Vec2 OfferPlace = {10, -42};
constexpr double TabPitch = 156;
/// Beyond the left edge; as far beyond the right one for what stands there.
constexpr double Outside = -200;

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

} // namespace

RecruitView::RecruitView()
    : UIView("RecruitView", commonImage("recruit/recruit_bg.jpg"))
    , kind_(findFree()) {
    hasPanel(false);
    addTitleView();
    auto countKinds = [] { return session<Lord>().vip >= VipDM::firstWith("unlockLottery") ? 3 : 2; };
    follow(this, countKinds, [this](int kinds) {
        kinds_ = static_cast<size_t>(kinds);
        addFigures();
        addTabs();
    });
    addOffer(Leave);
    enter();
    // The hall's sign may lie where draws are paid for, and the offer comes into sight after a while.
    constexpr double Coming = 0.6;
    whenEnter([this] {
        double beside = std::abs(fromScreen(Touches::lastPress()).x - offer_->position().x);
        if (beside < offer_->size().width / 2) ManagerUI::outlastDoubleTap(this, Coming + ManagerUI::ToRead);
    });
    // The bar's questions end where draws are paid for.
    addEventListener("onDialogAnswered",
                     [this](Event&) { ManagerUI::outlastDoubleTap(this, ManagerUI::ToRead); });
}

void RecruitView::addFigures() {
    constexpr double Bob = 2;
    for (Node* figure : std::exchange(figures_, {})) figure->remove();
    for (size_t i = 0; i < kinds_; ++i) {
        Node* slot = place(add<Node>(), figurePlace());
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
    for (Node* tab : std::exchange(tabs_, {})) tab->remove();
    if (mark_) mark_->remove();
    for (size_t i = 0; i < kinds_; ++i) {
        Node* slot = place(add<Node>(), tabPlace(i));
        auto choose = [this, i] { setRecruitIndex(static_cast<Kind>(i + 1)); };
        slot->add<ScaleButton>("recruit/" + std::string(Names[i]) + "_sel.png", choose);
        tabs_.push_back(slot);
    }
    mark_ = place(add<NinePatch>(commonImage("chose_bg_2.png"), Size{184, 144}, Rect{26, 27, 1, 1}),
                  tabPlace(indexOf(kind_)), Center);
}

Vec2 RecruitView::figurePlace() const {
    return middleOf(this) + Vec2{FigureX, Lower};
}

Vec2 RecruitView::tabPlace(size_t index) const {
    double steps = (static_cast<double>(kinds_) - 1) / 2 - static_cast<double>(index);
    return middleOf(this) + Vec2{TabX, Lower + steps * TabPitch};
}

void RecruitView::addOffer(double wait) {
    if (offer_) offer_->remove();
    // On its way out it offers nothing any more.
    auto choose = [this, kind = kind_](int times) {
        if (kind == kind_) draw(kind, times);
    };
    offer_ = place(add<RecruitOffer>(kind_, choose), middleOf(this) + OfferPlace);
    offer_->appear(wait);
}

void RecruitView::enter() {
    auto slideIn = [](Node* node, double from, double wait) {
        Vec2 home = node->position();
        node->setPosition(from, home.y);
        node->run(sequence({delay(wait), moveTo(Arrive, home, Ease::BackOut)}));
    };
    slideIn(figures_[indexOf(kind_)], Outside, 0);
    double wait = Leave;
    for (Node* tab : tabs_) slideIn(tab, size().width - Outside, std::exchange(wait, wait + Pitch));
    mark_->setVisible(false);
    // A moment after the last tab.
    mark_->run(sequence({delay(wait - Pitch + 0.3), show()}));
}

void RecruitView::setRecruitIndex(Kind kind) {
    if (busy_ || kind == kind_ || indexOf(kind) >= kinds_) return;
    busy_ = true;
    Node* old = figures_[indexOf(kind_)];
    Node* next = figures_[indexOf(kind)];
    kind_ = kind;
    // They may still be on their way in.
    for (Node* moving : {old, next, mark_}) moving->stopAllActions();
    mark_->setPosition(tabPlace(indexOf(kind)));
    mark_->run(sequence({hide(), delay(Leave), show()}));
    Vec2 home = figurePlace(), outside = {Outside, home.y};
    old->run(sequence({moveTo(Leave, outside), hide()}));
    next->setPosition(outside);
    next->run(sequence({delay(Leave), show(), moveTo(Arrive, home, Ease::BackOut)}));
    offer_->vanish(Leave, [this] { addOffer(0); });
    after(Leave + 0.5, [this] { busy_ = false; });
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
    if (times == 10) offer_->keepPromise();
    Listener<> show{this, [=, this] { showResult(kind, times, drawn); }};
    // One thing comes out of the stars while they still turn, and the hall is dark from the first of them on.
    bool overHall = RecruitAwardView::showsHall(kind, times);
    if (overHall) show();
    Scene::running()->addChild(
        make<CoverEffect>("xingxingzhuans_mc", "zhaomu_wujian", overHall ? Listener<>() : show));
}

void RecruitView::showResult(Kind kind, int times, const Drawn& drawn) {
    Listener<> again{this, [=, this] { draw(kind, times); }};
    UIDirector::pushUI(make<RecruitAwardView>(kind, times, drawn, again), UIDirector::UI_LEVEL_MIN);
    setVisible(RecruitAwardView::showsHall(kind, times));
}
