#include "events/prizes/PrizePage.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "events/prizes/EventWords.h"
#include "events/prizes/PrizeList.h"
#include "gamedata/ServerActivityDM.h"
#include "kit/Place.h"
#include "shell/Global.h"

PrizePage::PrizePage(int64_t activityId)
    : EventPage(activityId) {
    constexpr double AboutHeight = 38;
    const EventWords& words = EventWords::of(activityId);
    Rect place = Inside;
    if (words.about) {
        place.height -= AboutHeight;
        auto* plate = add<Sprite>(commonImage("activity/lover_day_bg_2.png"));
        ::place(plate, {Inside.width / 2, Inside.height - AboutHeight / 2 + 2})->setScale(1.9, 0.85);
        about_ = add<Label>("", FONTS_SIZE_TINY, words.aboutColor);
        ::place(about_, plate->position(), Center);
    }
    prizes_ = add<PrizeList>(place, activityId);
    prizes_->createSlider();
    followEvent();
}

void PrizePage::show() {
    if (about_) about_->setText(EventWords::of(event().activityId).about(event()));
    prizes_->show(event());
}
