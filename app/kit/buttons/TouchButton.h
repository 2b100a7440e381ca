#pragma once

#include "kit/buttons/Button.h"

/// A picture that tells of the whole press, and repeats an action faster and faster while it is held.
///
///     add<TouchButton>("btn_add_3_normal.png", [this] { addOne(); })->whenHeld([this] { addOne(); });
class TouchButton : public Button {
public:
    using Touched = std::function<void(Vec2 screenPoint)>;
    explicit TouchButton(Ref<Node> picture, Tapped tapped = {});
    explicit TouchButton(std::string_view picture, Tapped tapped = {});

    void whenPressed(Touched pressed) { touchedDown_ = std::move(pressed); }
    void whenMoved(Touched moved) { moved_ = std::move(moved); }
    /// Also when the press is taken away, as by a list that begins to scroll.
    void whenReleased(Touched released) { released_ = std::move(released); }
    /// Called 0.4, 0.8, 1.1 and 1.3 s after the press, then every 0.1 s. Letting go inside still taps.
    void whenHeld(std::function<void()> held) { held_ = std::move(held); }

    /// Centred on the button, which keeps its size.
    void setPicture(Ref<Node> picture);

    void dispatchTouchEvent(bool) override {}

protected:
    void onPressed(Vec2 point) override;
    void onMoved(Vec2 point) override;
    void onReleased(Vec2 point) override;

private:
    void tick();

    Ref<Node> picture_;
    Touched touchedDown_, moved_, released_;
    std::function<void()> held_;
    TimerId timer_ = 0;
    int ticks_ = 0;
    int ticksNeeded_ = 0;
};
