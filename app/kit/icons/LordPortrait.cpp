#include "kit/icons/LordPortrait.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/LordDM.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "shell/Global.h"

namespace {

constexpr double HeadScale = 0.7;

} // namespace

LordPortrait::LordPortrait(int64_t portrait, int level) {
    auto* frame = add<Sprite>(commonImage("info_bg_42.png"));
    setSize(frame->size());
    setAnchor(Center);
    place(frame, middleOf(this));
    head_ = place(add<Sprite>(), middleOf(this));
    head_->setScale(HeadScale);
    setPortrait(portrait);
    if (level <= 0) return;
    auto* badge = place(add<Sprite>(commonImage("info_bg_50.png")), {size().width - 22, 20});
    place(badge->add<Label>(std::to_string(level), FONTS_SIZE_SMALL, Hue::Cream), middleOf(badge), Center);
}

void LordPortrait::setPortrait(int64_t portrait) {
    head_->setPicture(LordDM::headPicture(portrait));
}
