#pragma once

#include "engine/pictures/NinePatch.h"

/// A small plate that tells how long an event still runs, or that it is over.
class EventClock : public NinePatch {
public:
    explicit EventClock(int64_t activityId);
};
