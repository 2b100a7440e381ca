#include "events/EventClock.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "player/events/ServerActivityBO.h"
#include "shell/Global.h"

EventClock::EventClock(int64_t activityId)
    : NinePatch(commonImage("info_bg_75.png"), {246, 38}) {
    double middle = size().height / 2;
    place(add<Sprite>(commonImage("icon_clock.png")), {22, middle})->setScale(0.7);
    auto* time = place(add<Label>("", FONTS_SIZE_TINY), {40, middle}, Left);
    everyStep([time, activityId] {
        time->setText(ServerActivityBO::getFundCd(ServerActivityBO::getActivityRemainTime(activityId)));
    });
}
