#include "events/EventPage.h"

#include "engine/pictures/Sprite.h"
#include "events/EventClock.h"
#include "gamedata/Lord.h"
#include "gamedata/ServerActivityDM.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "shell/Session.h"

EventPage::EventPage(int64_t activityId)
    : clock_(add<EventClock>(activityId))
    , event_{.activityId = activityId} {
    setSize(Extent);
    if (const ServerActivityConfig* look = ServerActivityDM::getConfigById(activityId)) {
        std::string banner = std::string("activity/") + look->banner + ".png";
        place(add<Sprite>(commonImage(banner)), {Extent.width / 2, Extent.height}, Top);
    }
    place(clock_, {12, Extent.height - 12}, UpperLeft)->setZ(1);
}

void EventPage::followEvent() {
    // One that is over stays as it was. Some pay by the lord's level.
    auto now = [this] {
        const ServerActivity* event = ServerActivityBO::getActivityById(event_.activityId);
        return std::pair(event ? *event : event_, session<Lord>().level);
    };
    follow(this, now, [this](const auto& now) {
        event_ = now.first;
        show();
    });
}
