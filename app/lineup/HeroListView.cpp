#include "lineup/HeroListView.h"

#include "gamedata/battle/ModeRow.h"
#include "gamedata/heroes/Roster.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "lineup/HpShare.h"
#include "player/UserData.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/LineupRelay.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>
#include <tuple>

namespace {

constexpr size_t PerRow = 6;
constexpr double RowHeight = 134;
constexpr double HeadScale = 0.85;

bool isFallen(const FightGameBO::Candidate& hero) {
    return hero.hp && *hero.hp <= 0;
}

} // namespace

HeroListView::HeroListView(const Fight& game, Rect place)
    : CardList(place, PerRow, RowHeight,
               [this](Node* card, const FightGameBO::Candidate& hero) { draw(card, hero); })
    , mode_(game->viewFor) {
    whenTapped([this](const FightGameBO::Candidate& hero) { onTapHeroIcon(hero); });
    // Only too low ones can be missing altogether.
    setEmptyText(text("ErrorText", "text220"));
    follow(
        this, [game] { return FightGameBO::getHeroData(*game); },
        [this](const std::vector<FightGameBO::Candidate>& heroes) {
            heads_.clear();
            refill(sorted(heroes));
        });
    follow(
        this, [this] { return session<Formations>()[modeRow(mode_).purpose].slots; },
        [this](const auto&) { refresh(); });
}

bool HeroListView::isInFightList(int64_t heroId) const {
    return UserData::getFightIndex(modeRow(mode_).purpose, heroId) > 0;
}

HeroHead::Cover HeroListView::coverOf(const FightGameBO::Candidate& hero) const {
    if (isFallen(hero)) return HeroHead::Fallen;
    if (!hero.isFree) return HeroHead::InLineup;
    return isInFightList(hero.heroId) ? HeroHead::Chosen : HeroHead::None;
}

std::vector<FightGameBO::Candidate> HeroListView::sorted(std::vector<FightGameBO::Candidate> heroes) const {
    // The fallen of the tower and of the mines come last; else first the lineup, then by level.
    bool fallenLast = modeRow(mode_).wounds == Wounds::Hp;
    auto rank = [this, fallenLast](const FightGameBO::Candidate& hero) {
        const HeroTable* record = session<Roster>().find(hero.heroId);
        return std::tuple(fallenLast && isFallen(hero), !isInFightList(hero.heroId),
                          record ? -record->heroLv : 0, hero.heroId);
    };
    std::ranges::sort(heroes, {}, rank);
    return heroes;
}

void HeroListView::draw(Node* card, const FightGameBO::Candidate& hero) {
    const HeroTable* record = session<Roster>().find(hero.heroId);
    if (!record) return;
    auto* head =
        place(card->add<HeroHead>(*record), middleOf(card) + Vec2{0, modeRow(mode_).showsHp ? 7.0 : 0.0});
    head->setScale(HeadScale);
    heads_[hero.heroId] = head;
    head->setCover(shaded_ ? HeroHead::Dark : coverOf(hero));
    if (!modeRow(mode_).showsHp) return;
    auto* bar = place(card->add<ProgressBar>("bar_6.png", "bar_bg_5.png"), {card->size().width / 2, 8});
    bar->setPercent(hpShare(*record, hero.hp));
}

void HeroListView::refresh() {
    for (const FightGameBO::Candidate& hero : things()) {
        HeroHead::Cover cover = shaded_ ? HeroHead::Dark : coverOf(hero);
        auto head = heads_.find(hero.heroId);
        if (head != heads_.end() && head->second->cover() != cover) head->second->setCover(cover);
    }
}

void HeroListView::addShade() {
    shaded_ = true;
    refresh();
}

void HeroListView::onTapHeroIcon(const FightGameBO::Candidate& hero) {
    if (shaded_ || isFallen(hero) || !hero.isFree) return;
    // Whoever taps twice would see him come and go.
    ManagerUI::outlastDoubleTap(this);
    LineupRelay::tell({.kind = isInFightList(hero.heroId) ? FightEventOnHeroOffInHeroListView
                                                          : FightEventOnHeroForFightInHeroListView,
                       .heroId = hero.heroId});
}
