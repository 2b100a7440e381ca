#pragma once

#include "engine/world/Node.h"
#include "player/tasks/ActivityBO.h"

/// A bargain of the opening event, for the first who buy it.
class SevenDaySale : public Node {
public:
    SevenDaySale(Rect place, int64_t id);

private:
    void show(const SevenDayTask& sale);
    void addPrice(double price);
    void buy();

    SevenDayTask sale_;
};
