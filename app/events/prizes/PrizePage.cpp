#include "events/prizes/PrizePage.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "events/prizes/EventWords.h"
#include "events/prizes/PrizeList.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "shell/Global.h"

namespace {

constexpr double AboutHeight = 38;

} // namespace

PrizePage::PrizePage(int64_t activityId)
    : EventPage(activityId) {
    const EventWords& words = EventWords::of(activityId);
    Rect place = Inside;
    if (words.about) {
        place.height -= AboutHeight;
        auto* plate = add<Sprite>(commonImage("activity/lover_day_bg_2.png"));
        ::place(plate, {Inside.width / 2, Inside.height - AboutHeight / 2 + 2})->setScale(1.9, 0.85);
        about_ = add<Label>("", FONTS_SIZE_TINY, Hue::Cream);
        ::place(about_, plate->position(), Center);
    }
    prizes_ =
        add<PrizeList>(place, words.onCards() ? GridList::DIRECTION_HORIZONTAL : GridList::DIRECTION_VERTICAL);
    prizes_->createSlider();
}

void PrizePage::show() {
    if (about_) about_->setText(EventWords::of(event().activityId).about(event()));
    prizes_->show(event());
}
