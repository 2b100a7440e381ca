#include "events/EventPage.h"

#include "engine/pictures/Sprite.h"
#include "events/EventClock.h"
#include "gamedata/ServerActivityDM.h"
#include "kit/Place.h"
#include "shell/NotificationData.h"

EventPage::EventPage(int64_t activityId)
    : clock_(add<EventClock>(activityId))
    , event_{.activityId = activityId} {
    setSize(Extent);
    if (const ServerActivityConfig* look = ServerActivityDM::getConfigById(activityId)) {
        std::string banner = std::string("activity/") + look->banner + ".png";
        place(add<Sprite>(commonImage(banner)), {Extent.width / 2, Extent.height}, Top);
    }
    place(clock_, {12, Extent.height - 12}, UpperLeft)->setZ(1);
    renew();
    // A new day counts one more login, a payment reaches prizes, and somebody else may have taken the last one.
    NotificationData::bindUpdate(this, GetActivityListEvent, [this] {
        renew();
        show();
    });
}

void EventPage::renew() {
    if (const ServerActivity* event = ServerActivityBO::getActivityById(event_.activityId)) event_ = *event;
}
