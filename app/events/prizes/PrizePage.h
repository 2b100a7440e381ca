#pragma once

#include "events/EventPage.h"

class Label;
class PrizeList;

/// The page of most events: its prizes, to claim one by one.
class PrizePage : public EventPage {
public:
    explicit PrizePage(int64_t activityId);

private:
    void show() override;

    Label* about_ = nullptr;
    PrizeList* prizes_;
};
