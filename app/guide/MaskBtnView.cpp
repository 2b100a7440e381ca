#include "guide/MaskBtnView.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "kit/Effect.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "shell/Global.h"

#include <cmath>

namespace {

/// Fingers are thick, and the place is clear.
constexpr double Reach = 100;
/// From what is pointed at to the hand's own point.
constexpr Vec2 FingerTip = {40, -20};

} // namespace

MaskBtnView::MaskBtnView(Vec2 place, Pressed pressed)
    : place_(place)
    , pressed_(std::move(pressed))
    , hand_(add<Node>()) {
    addLoop(hand_, FingerTip, {"xsyd_shouzhi_mc", "ui_guide_hand"});
    pointAt(place);
    onTouch([this](const Touch& touch) { return take(touch); });
}

Vec2 MaskBtnView::beside() {
    constexpr double ring = 48;
    return {ring, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - ring};
}

void MaskBtnView::pointAt(Vec2 place) {
    place_ = place;
    hand_->setPosition(place);
}

bool MaskBtnView::isAimedAt(Vec2 point) const {
    return std::abs(point.x - place_.x) < Reach && std::abs(point.y - place_.y) < Reach;
}

bool MaskBtnView::take(const Touch& touch) {
    switch (touch.phase) {
    case TouchPhase::Began:
        held_ = isAimedAt(touch.point);
        if (held_) pressed_(TouchPhase::Began);
        break;
    case TouchPhase::Moved: break;
    case TouchPhase::Ended:
    case TouchPhase::Cancelled: {
        bool pressed = touch.phase == TouchPhase::Ended && isAimedAt(touch.point);
        if (std::exchange(held_, false)) pressed_(pressed ? TouchPhase::Ended : TouchPhase::Cancelled);
        break;
    }
    }
    return true;
}

void MaskBtnView::say(std::string_view words) {
    constexpr double shown = 440, height = 110, above = 130, sliding = 0.15;
    Vec2 seen = {size().width - shown, std::min(place_.y + above, size().height - height)};
    auto* strip = add<Sprite>("image/common/newer/guide1.png");
    place(strip, {size().width, seen.y}, Left)->run(moveTo(sliding, seen, Ease::SineOut));
    auto* label = place(strip->add<Label>(words, FONTS_SIZE_BIG, Hue::Ink), {112, height / 2}, Left);
    label->setBox({shown - 120, 0});
}
