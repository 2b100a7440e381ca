#include "kit/buttons/TouchButton.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"

#include <algorithm>

TouchButton::TouchButton(Ref<Node> picture, Tapped tapped)
    : Button(std::move(tapped)) {
    if (picture) setSize(picture->size());
    setPicture(std::move(picture));
}

TouchButton::TouchButton(std::string_view picture, Tapped tapped)
    : TouchButton(make<Sprite>(commonImage(picture)), std::move(tapped)) {}

void TouchButton::setPicture(Ref<Node> picture) {
    if (picture_) picture_->remove();
    picture_ = std::move(picture);
    if (!picture_) return;
    addChild(picture_);
    place(picture_.get(), middleOf(this), Center);
}

void TouchButton::onPressed(Vec2 point) {
    if (touchedDown_) touchedDown_(point);
    if (!held_) return;
    ticks_ = 1;
    ticksNeeded_ = 5;
    stopTimer(timer_);
    timer_ = every(0.1, [this] { tick(); });
}

void TouchButton::tick() {
    if (++ticks_ < ticksNeeded_) return;
    ticks_ = 0;
    ticksNeeded_ = std::max(1, ticksNeeded_ - 1);
    if (auto held = held_) held();
}

void TouchButton::onMoved(Vec2 point) {
    if (moved_) moved_(point);
}

void TouchButton::onReleased(Vec2 point) {
    stopTimer(timer_);
    if (released_) released_(point);
}
