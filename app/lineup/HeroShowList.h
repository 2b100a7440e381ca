#pragma once

#include "lineup/ground/FormatView.h"

/// A lineup as heads in two columns, the fronts larger than their rears: for reports and cards.
///
///     place(card->add<HeroShowList>(heroesOf(rival), FormatView::FORMAT_DIRECTION_LEFT), {200, 120});
class HeroShowList : public Node {
public:
    struct Look {
        /// Between the columns, and between the rows.
        Size gap = {-5, 20};
        double front = 0.75, rear = 0.55;
    };
    HeroShowList(const FightList& heroes, FormatView::Direction direction);
    HeroShowList(const FightList& heroes, FormatView::Direction direction, const Look& look);
};
