#pragma once

#include "kit/icons/HeroHead.h"
#include "kit/lists/GridList.h"
#include "player/battle/FightGameBO.h"

/// The player's heroes, to send them into the lineup or to call them back by a tap. Those who can't take part
/// say why.
class HeroListView : public GridList {
public:
    HeroListView(const FightGame& game, Rect place);

    /// Marks anew who stands in the lineup.
    void refresh();
    /// The lineup is settled: nobody can be chosen any more.
    void addShade();

private:
    void sort();
    void draw(Node* card, size_t index);
    void choose(size_t index);

    bool inLineup(int64_t heroId) const;
    HeroHead::Cover coverOf(const FightGameBO::Candidate& hero) const;

    BattleMode mode_;
    std::vector<FightGameBO::Candidate> heroes_;
    /// Nothing for a row that was not seen yet.
    std::vector<HeroHead*> heads_;
    bool shaded_ = false;
};
