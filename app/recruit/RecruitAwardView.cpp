#include "recruit/RecruitAwardView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/Awards.h"
#include "kit/icons/HeroHead.h"
#include "kit/icons/ItemView.h"
#include "player/BagBO.h"
#include "player/Impossible.h"
#include "player/UserData.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "tables/Texts.h"

#include <algorithm>

using LotteryBO::Drawn;
using LotteryBO::Kind;

namespace {

constexpr double Side = 119, Gap = 40;
constexpr double Beat = 0.25;
/// Seconds in which the stars open.
constexpr double Burst = 0.2;
/// Of the picture that lies over the hall.
constexpr double HallDarkness = 0.72;
constexpr double ButtonRow = -250; // from the middle
/// Clear of the middle, where each new hero is greeted: who taps on there would pay for another draw.
constexpr double ButtonsFromMiddle = 170;

/// Turning light behind a rare material.
void addGlow(Node* view, const Award& award) {
    constexpr int Blue = 3, Purple = 4;
    int quality = award.kind == BAG_KIND_CAILIAO ? BagBO::getItemInfo(award.kind, award.id).quality : 0;
    if (quality != Blue && quality != Purple) return;
    auto light = make<Sprite>(commonImage("light_2.png"));
    view->addChild(place(light.get(), middleOf(view)), -1);
    light->setColor(quality == Blue ? Color{80, 137, 254} : Color{170, 50, 222});
    light->setBlend(Blend::Add);
    light->setScale(1.6);
    light->run(repeatForever(rotateBy(4, 360)));
}

} // namespace

RecruitAwardView::RecruitAwardView(Kind kind, int times, const Drawn& drawn, std::function<void()> again)
    : UIView("RecruitAwardView",
             commonImage(showsHall(kind, times) ? "recruit/camp_bg_5.png" : "recruit/camp_bg_1.jpg"))
    , kind_(kind)
    , times_(times)
    , won_(classAwardData(drawn))
    , again_(std::move(again))
    , table_(place(add<Node>(), middleOf(this))) {
    hasPanel(false);
    // A generous server's prizes are smaller.
    double longRow = static_cast<double>((won_.size() + 1) / 2) * (Side + Gap);
    table_->setScale(std::min(1.0, size().width / longRow));
    bool overHall = showsHall(kind, times);
    if (overHall) ManagerUI::darkens(getBg(), HallDarkness);
    // The hall beneath may still be seen.
    onTouch([](const Touch&) { return true; });
    // The next ten are paid for where these were.
    if (times > 1) whenEnter([this] { ManagerUI::outlastTaps(this); });
    place(add<Sprite>(commonImage("recruit/get_prop_title.png")), middleOf(this) + Vec2{0, 250});
    ManagerSound::playSound("ui_equip_upgrade");
    after(Beat + (overHall ? Burst : 0), [this] { showAward(); });
}

bool RecruitAwardView::showsHall(Kind kind, int times) {
    return times == 1 && kind != Kind::HotHero;
}

std::vector<RecruitAwardView::Won> RecruitAwardView::classAwardData(const Drawn& drawn) {
    std::vector<Won> won;
    for (const Award& award : drawn.awards) {
        bool converted = award.kind == BAG_KIND_YUANSHEN && award.count == HeroDM::heroExchangeYuanShen &&
                         std::ranges::count(drawn.convert, award.id) > 0;
        if (converted && !UserData::hasHero(award.id)) {
            reportImpossible(
                fill("in RecruitAwardView.classAwardData: heroTable is nil,v.id = %d", {award.id}));
            converted = false;
        }
        // Whom the tables don't know yet can't be unveiled.
        bool joins = award.kind == BAG_KIND_HERO && heroKind(award.id).heroId != 0;
        won.push_back({award, converted || joins});
    }
    return won;
}

void RecruitAwardView::showAward() {
    if (shown_ == won_.size()) return finish();
    Won& next = won_[shown_];
    if (next.isHero && !next.met) return meet(next);
    pop(shown_++);
    after(Beat, [this] { showAward(); });
}

void RecruitAwardView::meet(Won& hero) {
    hero.met = true;
    double souls = hero.award.kind == BAG_KIND_HERO ? 0 : hero.award.count;
    Listener<const Value&> goOn{this, [this] { after(Beat, [this] { showAward(); }); }};
    Doors::open("RecruitAwardDlg", Value::record({{"id", hero.award.id}, {"souls", souls}}), goOn);
}

void RecruitAwardView::pop(size_t index) {
    const Award& award = won_[index].award;
    Node* card = place(table_->add<Node>(), placeOf(index), Center);
    card->setSize({Side, Side});
    std::string name;
    if (award.kind == BAG_KIND_HERO) {
        const HeroKind& hero = heroKind(award.id);
        auto* head = place(card->add<HeroHead>(hero), middleOf(card));
        head->setScale(Side / head->size().width);
        head->extendItemViewToShowTipInfo();
        name = hero.heroName;
    } else {
        auto* item = place(card->add<ItemView>(award), middleOf(card));
        item->extendItemViewToShowTipInfo();
        addGlow(card, award);
        name = BagBO::getItemInfo(award.kind, award.id).name;
    }
    auto* words = place(card->add<Label>(name, FONTS_SIZE_SMALL, Hue::Cream), {Side / 2, -16}, Center);
    words->setOutline(Hue::Edge, 2);
    fit(words, Side + Gap - 8);
    card->setScale(0.1);
    card->run(sequence({scaleTo(0.05, 1.2), scaleTo(0.05, 1)}));
}

/// One stands in the middle, more in two rows.
Vec2 RecruitAwardView::placeOf(size_t index) const {
    if (won_.size() == 1) return {};
    size_t upper = won_.size() / 2;
    bool isUpper = index < upper;
    size_t inRow = isUpper ? upper : won_.size() - upper;
    double column = static_cast<double>(isUpper ? index : index - upper) - (static_cast<double>(inRow) - 1) / 2;
    return {column * (Side + Gap), (isUpper ? 1 : -1) * (Side + Gap) / 2 + 20};
}

void RecruitAwardView::finish() {
    finished_ = true;
    Vec2 row = middleOf(this) + Vec2{0, ButtonRow};
    Ref<Node> cost = createAwardLine({{LotteryBO::getCurrency(kind_), 0, LotteryBO::getPrice(kind_, times_)}});
    addChild(place(cost.get(), row + Vec2{-ButtonsFromMiddle - 100, 0}, Right));
    place(add<MenuButton>(
              "btn_2", [this] { onRecruitAgain(); }, coloredText("RecruitText", times_ > 1 ? 13 : 11)),
          row + Vec2{-ButtonsFromMiddle, 0});
    place(add<MenuButton>(
              "btn_2", [this] { onReturnCallback(); }, coloredText("RecruitText", 5)),
          row + Vec2{ButtonsFromMiddle, 0});
}

void RecruitAwardView::onReturnCallback() {
    if (finished_) UIView::onReturnCallback();
}

void RecruitAwardView::onRecruitAgain() {
    std::function<void()> again = again_;
    onReturnCallback();
    again();
}
