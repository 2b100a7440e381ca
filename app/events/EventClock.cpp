#include "events/EventClock.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/text/CountdownLabel.h"
#include "player/events/ServerActivityBO.h"
#include "shell/Global.h"

EventClock::EventClock()
    : NinePatch(commonImage("info_bg_75.png"), {246, 38}) {
    double middle = size().height / 2;
    place(add<Sprite>(commonImage("icon_clock.png")), {22, middle})->setScale(0.7);
    time_ = add<CountdownLabel>(FONTS_SIZE_TINY, Color(), ServerActivityBO::getFundCd);
    place(time_, {40, middle}, Left);
}

void EventClock::start(int64_t seconds) {
    time_->start(seconds);
}
