#include "gangs/GangIcon.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"

#include <algorithm>

GangIcon::GangIcon(int64_t icon) {
    constexpr double ShieldScale = 0.7;
    auto* frame = add<Sprite>(commonImage("info_bg_42.png"));
    setSize(frame->size());
    setAnchor(Center);
    place(frame, middleOf(this));
    shield_ = place(add<Sprite>(), middleOf(this));
    shield_->setScale(ShieldScale);
    setIcon(icon);
}

void GangIcon::setIcon(int64_t icon) {
    // A server may tell of one that isn't there.
    shield_->setPicture("image/gangIcon/" + std::to_string(std::clamp<int64_t>(icon, 1, Count)) + ".png");
}
