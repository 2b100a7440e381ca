#pragma once

#include "engine/world/Node.h"
#include "player/events/ServerActivityBO.h"

class EventClock;

/// A page of the events screen: the event's banner with the time left, and beneath it what the event is about.
/// It follows the news, so it always shows what the player has reached and claimed.
class EventPage : public Node {
public:
    static constexpr Size Extent = {756, 440};

protected:
    explicit EventPage(int64_t activityId);

    /// What the banner leaves free.
    static constexpr Rect Inside = {0, 0, Extent.width, Extent.height - 118};

    /// As the server told it last; it stays when the server lists the event no more.
    const ServerActivity& event() const { return event_; }
    /// Shows the event as it is now: first when the page enters the screen, then after each change.
    virtual void show() = 0;

    void onEnter() override;

private:
    void refresh();

    ServerActivity event_;
    EventClock* clock_;
};
