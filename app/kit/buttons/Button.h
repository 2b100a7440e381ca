#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <string>
#include <string_view>

class Cell;

/// Something to tap: a press that ends inside it. Its position is its centre.
///
/// It works in a list too, wherever it hangs in a row: the row hands it the touch, and takes it back when the
/// finger begins to scroll.
class Button : public Node {
public:
    using Tapped = std::function<void()>;
    explicit Button(Tapped tapped = {});

    void whenTapped(Tapped tapped) { tapped_ = std::move(tapped); }
    /// Heard at each tap, before what it does; the click at first, none with an empty name.
    void setSound(std::string_view name) { sound_ = name; }

    /// Lets a touch on it reach what lies beneath, too. Buttons with a picture of their own keep it.
    virtual void dispatchTouchEvent(bool passOn) { listen(!passOn); }

    virtual void setEnabled(bool enabled);
    bool isEnabled() const { return enabled_; }

    /// A moment of a touch, from the screen or from the row that the button is in. Hidden or disabled, it takes
    /// none, and lets go of the one that it held.
    bool take(const Touch& touch);
    /// What a tap does, for a guide or a test that presses it.
    void tap();

protected:
    virtual void onPressed(Vec2) {}
    virtual void onMoved(Vec2) {}
    /// The finger is up, or was taken away.
    virtual void onReleased(Vec2) {}

    void onEnter() override;

private:
    void listen(bool swallow);
    void letGo(Vec2 point);

    Tapped tapped_;
    std::string sound_ = "ui_click_button";
    /// The row that drives it; then touches of the screen pass it by.
    Handle<Cell> cell_;
    bool enabled_ = true;
    bool pressed_ = false;
    /// Another finger may lead away, or the server, while one is on the button.
    TimerId watch_ = 0;
};
