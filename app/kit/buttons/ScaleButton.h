#pragma once

#include "kit/buttons/Button.h"

/// A picture that shrinks a little while it is pressed.
///
///     add<ScaleButton>("btn_close.png", [this] { close(); });
///
/// Letting go ends every action that runs on the button itself: let its owner move a node around it instead.
class ScaleButton : public Button {
public:
    explicit ScaleButton(Ref<Node> picture, Tapped tapped = {});
    explicit ScaleButton(std::string_view picture, Tapped tapped = {});

    /// The button takes the size of the new picture.
    void setPicture(Ref<Node> picture);

    void dispatchTouchEvent(bool) override {}

protected:
    void onPressed(Vec2 point) override;
    void onReleased(Vec2 point) override;

private:
    Ref<Node> picture_;
    /// At rest, while it is pressed.
    Vec2 scale_;
};
