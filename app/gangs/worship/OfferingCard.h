#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/buttons/ScaleButton.h"

/// One of three ways to pay respect: what it brings, and what it costs. Nothing is free of charge but a price
/// of 0.
class OfferingCard : public ScaleButton {
public:
    OfferingCard(int type, std::string_view gain, const Award& cost, Tapped tapped);
};
