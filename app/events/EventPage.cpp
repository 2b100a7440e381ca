#include "events/EventPage.h"

#include "engine/pictures/Sprite.h"
#include "events/EventClock.h"
#include "gamedata/ServerActivityDM.h"
#include "kit/Place.h"
#include "shell/NotificationData.h"

EventPage::EventPage(int64_t activityId)
    : event_{.activityId = activityId} {
    setSize(Extent);
    if (const ServerActivityConfig* look = ServerActivityDM::getConfigById(activityId)) {
        std::string banner = std::string("activity/") + look->banner + ".png";
        place(add<Sprite>(commonImage(banner)), {Extent.width / 2, Extent.height}, Top);
    }
    clock_ = place(add<EventClock>(), {12, Extent.height - 12}, UpperLeft);
    for (std::string_view news : {GetActivityListEvent, ActivityGetAwardEvent, TeamLevelEvent})
        NotificationData::bindUpdate(this, news, [this] { refresh(); });
}

void EventPage::onEnter() {
    refresh();
}

void EventPage::refresh() {
    int64_t id = event_.activityId;
    if (const ServerActivity* event = ServerActivityBO::getActivityById(id)) event_ = *event;
    clock_->start(ServerActivityBO::getActivityRemainTime(id));
    // What was bought pays on.
    clock_->setVisible(!event_.isPlan || event_.status == ServerActivity::NotBought);
    show();
}
