#include "kit/buttons/ScaleButton.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"

ScaleButton::ScaleButton(Ref<Node> picture, Tapped tapped)
    : Button(std::move(tapped)) {
    setPicture(std::move(picture));
}

ScaleButton::ScaleButton(std::string_view picture, Tapped tapped)
    : ScaleButton(make<Sprite>(commonImage(picture)), std::move(tapped)) {}

void ScaleButton::setPicture(Ref<Node> picture) {
    if (picture_) picture_->remove();
    picture_ = std::move(picture);
    if (!picture_) return;
    setSize(picture_->size());
    addChild(picture_);
    place(picture_.get(), middleOf(this), Center);
}

void ScaleButton::onPressed(Vec2) {
    scale_ = {scaleX(), scaleY()};
    run(scaleTo(0.08, scale_.x * 0.95, scale_.y * 0.95));
}

void ScaleButton::onReleased(Vec2) {
    stopAllActions();
    setScale(scale_.x, scale_.y);
}
