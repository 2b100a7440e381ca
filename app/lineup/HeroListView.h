#pragma once

#include "kit/icons/HeroHead.h"
#include "kit/lists/CardList.h"
#include "player/battle/FightGameBO.h"

#include <map>

/// The player's heroes, to send them into the lineup or to call them back by a tap. Those who can't take part
/// say why.
class HeroListView : public CardList<FightGameBO::Candidate> {
public:
    HeroListView(const Fight& game, Rect place);

    /// The lineup is settled: nobody can be chosen any more.
    void addShade();

private:
    std::vector<FightGameBO::Candidate> sorted(std::vector<FightGameBO::Candidate> heroes) const;
    void draw(Node* card, const FightGameBO::Candidate& hero);
    /// Marks anew who stands in the lineup.
    void refresh();
    void onTapHeroIcon(const FightGameBO::Candidate& hero);

    bool isInFightList(int64_t heroId) const;
    HeroHead::Cover coverOf(const FightGameBO::Candidate& hero) const;

    BattleMode mode_;
    /// By hero, those that were seen so far.
    std::map<int64_t, HeroHead*> heads_;
    bool shaded_ = false;
};
