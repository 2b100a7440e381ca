#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <vector>

class Button;

/// A row of a `ListView` or a page of a `ScrollPage`. What hangs in it is ordinary: labels, pictures, buttons.
///
/// The list takes the touch and hands it down, so that a row with buttons scrolls wherever the finger lands. A
/// tap goes to the button under it, else to the row itself. Moving 20 units sideways takes the touch from a
/// button for good.
class Cell : public Node {
public:
    explicit Cell(Size size);
    void setSize(Size size) override;

    /// A tap on the row outside its buttons.
    void whenTapped(std::function<void(Vec2 screenPoint)> tapped) { tapped_ = std::move(tapped); }

    /// Of buttons that overlap, the one of the highest priority takes the touch, even when it is hidden or
    /// disabled. Among equal ones (all are 0 at first) it is the one that is seen on top.
    void setButtonPriority(Button* button, int priority);

    /// Every phase of a touch, from the list. "Cancelled" says that the list scrolls now, or that the touch was
    /// taken from the list itself.
    virtual void take(const Touch& touch);
    /// The end of a touch that did not scroll.
    void finish(const Touch& touch);

protected:
    virtual void onTap(Vec2 screenPoint);
    /// Whether one of its buttons holds the touch.
    bool touchesButton() const;

private:
    friend class Button;
    struct Held {
        Handle<Button> button;
        int priority = 0;
    };

    void adopt(Button* button);
    Button* buttonAt(Vec2 screenPoint);

    std::function<void(Vec2)> tapped_;
    std::vector<Held> buttons_;
    Handle<Button> touched_;
    Vec2 pressPoint_;
    bool buttonTook_ = false;
};
