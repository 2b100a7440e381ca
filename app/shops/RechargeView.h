#pragma once

#include "engine/world/Node.h"

struct RechargeOffer;

/// The offers of ingots for money, as cards.
class RechargeView : public Node {
public:
    explicit RechargeView(Size size);

private:
    static void addOffer(Node* card, const RechargeOffer& offer);
};
