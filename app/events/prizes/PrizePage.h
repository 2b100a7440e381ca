#pragma once

#include "events/EventPage.h"

/// The page of most events: its prizes, to claim one by one.
class PrizePage : public EventPage {
public:
    explicit PrizePage(int64_t activityId);
};
