#pragma once

#include "engine/world/Node.h"
#include "player/events/ServerActivityBO.h"

class EventClock;

/// A page of the events screen: the event's banner with the time left, and beneath it what the event is about.
class EventPage : public Node {
public:
    static constexpr Size Extent = {756, 440};

protected:
    explicit EventPage(int64_t activityId);

    /// What the banner leaves free.
    static constexpr Rect Inside = {0, 0, Extent.width, Extent.height - 118};

    const ServerActivity& event() const { return event_; }
    virtual void show() = 0;
    /// Shows the event from now on, as it is and whenever it changes; the last step of building a page.
    void followEvent();

    EventClock* const clock_;

private:
    ServerActivity event_;
};
