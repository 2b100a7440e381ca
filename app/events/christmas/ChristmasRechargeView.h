#pragma once

#include "engine/world/Node.h"

/// Any payment brings a steed; it comes by mail.
class ChristmasRechargeView : public Node {
public:
    ChristmasRechargeView();
};
