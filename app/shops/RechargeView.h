#pragma once

#include "engine/world/Node.h"

#include <functional>

struct RechargeOffer;

/// The offers of ingots for money, as cards.
class RechargeView : public Node {
public:
    RechargeView(Size size, std::function<void(const RechargeOffer&)> chosen);

private:
    static void addOffer(Node* card, const RechargeOffer& offer);
};
