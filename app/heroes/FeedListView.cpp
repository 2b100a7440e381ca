#include "heroes/FeedListView.h"

#include "engine/pictures/Label.h"
#include "gamedata/Lord.h"
#include "heroes/ExperienceBar.h"
#include "heroes/RosterCard.h"
#include "heroes/RosterOrder.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/HeroHead.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <cmath>

namespace {

constexpr double RowHeight = RosterCard::Extent.height + 6;
constexpr double Column = 144; // where everything beside the head begins
constexpr Color CountColor = {247, 22, 81};
/// A hold gives its first item with the fifth tick, then one each.
constexpr double Tick = 0.2;
constexpr int FirstTick = 5;
/// A finger that goes further scrolls.
constexpr double MoveLimit = 30;

} // namespace

FeedListView::FeedListView(Rect place, int64_t itemId)
    : CardList(place, 2, RowHeight, [this](Node* card, int64_t heroId) { draw(card, heroId); })
    , itemId_(itemId)
    , stock_(BagBO::count(BAG_KIND_XIAOHAOPIN, itemId)) {
    addShades();
    fill(orderOwnHeroes());
}

void FeedListView::draw(Node* place, int64_t heroId) {
    auto* bed = ::place(place->add<Node>(), middleOf(place), Center);
    bed->setSize(RosterCard::Extent);
    addCardBed(bed, heroId);
    // The list beneath hears it too, and scrolls.
    bed->onTouch([this, heroId](const Touch& moment) { return touch(heroId, moment); }, false);
    Card card{FedHero(heroId), nullptr, nullptr, nullptr, nullptr};
    card.level = ::place(bed->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {Column, 74}, Left);
    card.count = ::place(bed->add<Label>("", FONTS_SIZE_MEDIUM, CountColor), {Column + 90, 74}, Left);
    card.count->setOutline({255, 236, 214});
    card.bar = ::place(bed->add<ExperienceBar>(252), {Column + 128, 36});
    card.head = bed->add<Node>();
    card.head->setSize({140, 140});
    ::place(card.head, {74, 68}, Center)->setScale(0.85);
    cards_.insert_or_assign(heroId, card);
    // No hero outgrows his lord.
    follow(
        bed, [] { return session<Lord>().level; },
        [this, heroId](int) {
            Card& card = cards_.at(heroId);
            card.bar->show(card.fed.hero().heroLv, card.fed.hero().heroExp);
            showHero(card);
        });
}

void FeedListView::showHero(Card& card) {
    const HeroTable& hero = card.fed.hero();
    card.head->removeAllChildren();
    place(card.head->add<HeroHead>(hero), middleOf(card.head));
    card.level->setText("Lv." + std::to_string(hero.heroLv));
    if (UserData::isHeroExpFull(hero.heroLv, hero.heroExp)) card.bar->clearNumbers();
}

bool FeedListView::touch(int64_t heroId, const Touch& touch) {
    switch (touch.phase) {
    case TouchPhase::Began:
        if (held_) return false;
        hold(heroId, touch.point);
        break;
    case TouchPhase::Moved: {
        Vec2 way = touch.point - pressPoint_;
        if (given_ > 0 || std::max(std::abs(way.x), std::abs(way.y)) < MoveLimit) break;
        moved_ = true;
        stopTimer(holding_);
        break;
    }
    case TouchPhase::Ended:
        if (!moved_) ManagerSound::playNormalButtonSound();
        if (!moved_ && given_ == 0) feedHeld();
        letGo();
        break;
    case TouchPhase::Cancelled: letGo(); break;
    }
    return true;
}

void FeedListView::hold(int64_t heroId, Vec2 point) {
    held_ = heroId;
    pressPoint_ = point;
    ticks_ = given_ = 0;
    moved_ = false;
    holding_ = every(Tick, [this] { tick(); });
}

void FeedListView::tick() {
    if (++ticks_ >= FirstTick) feedHeld();
}

void FeedListView::letGo() {
    stopTimer(holding_);
    held_.reset();
}

void FeedListView::feedHeld() {
    Card& card = cards_.at(*held_);
    std::string refusal = card.fed.refusal();
    if (refusal.empty() && stock_ <= 0) refusal = text("HeroText", 48);
    if (!refusal.empty()) {
        stopTimer(holding_);
        return Toast::show(refusal);
    }
    stock_ -= 1;
    given_ += 1;
    int levels = card.fed.feed(itemId_);
    const HeroTable& hero = card.fed.hero();
    card.count->setText("x" + std::to_string(++used_[hero.heroId]));
    card.bar->growTo(hero.heroLv, hero.heroExp, levels);
    showHero(card);
    celebrateFeeding(card.head->parent(), card.head->position(), levels > 0);
}
