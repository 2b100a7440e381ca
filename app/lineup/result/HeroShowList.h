#pragma once

#include "lineup/ground/FormatView.h"

/// A lineup as heads in two columns, the fronts larger than their rears, with room for a bar beside each.
class HeroShowList : public Node {
public:
    HeroShowList(const FightList& heroes, FormatView::Direction direction);
};
