#pragma once

#include "engine/pictures/NinePatch.h"

class CountdownLabel;

/// A small plate that tells how long an event still runs, or that it is over.
class EventClock : public NinePatch {
public:
    EventClock();
    void start(int64_t seconds);

private:
    CountdownLabel* time_;
};
