#include "kit/lists/Cell.h"

#include "kit/buttons/Button.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double SidewaysLimit = 20;
/// Badges and glows may stand out of a row.
constexpr double Overhang = 40;

} // namespace

Cell::Cell(Size size) {
    Cell::setSize(size);
}

void Cell::setSize(Size size) {
    Node::setSize(size);
    // With a clip of its own, a row out of sight costs nothing.
    setClip({-Overhang, -Overhang, size.width + 2 * Overhang, size.height + 2 * Overhang});
}

void Cell::adopt(Button* button) {
    std::erase_if(buttons_, [](const Held& held) { return !held.button; });
    auto known = std::ranges::find(buttons_, button, [](const Held& held) { return held.button.get(); });
    if (known == buttons_.end()) buttons_.push_back({button});
}

void Cell::setButtonPriority(Button* button, int priority) {
    adopt(button);
    for (Held& held : buttons_)
        if (held.button.get() == button) held.priority = priority;
}

Button* Cell::buttonAt(Vec2 screenPoint) {
    Button* best = nullptr;
    int bestRank = 0;
    for (const Held& held : buttons_) {
        Button* button = held.button.get();
        if (!button || !button->running() || !button->covers(screenPoint)) continue;
        // Later ones lie on top.
        int rank = held.priority * 2 + (button->shown() ? 1 : 0);
        if (best && rank < bestRank) continue;
        best = button;
        bestRank = rank;
    }
    return best;
}

void Cell::take(const Touch& touch) {
    if (touch.phase == TouchPhase::Began) {
        pressPoint_ = touch.point;
        touched_ = buttonAt(touch.point);
        buttonTook_ = touchesButton();
    }
    Ref<Button> button = touched_.get();
    // One that was drawn anew under the finger isn't tapped, and neither is what lies around it.
    if (!button || !button->running()) return;

    if (touch.phase == TouchPhase::Moved) {
        // The button keeps its pressed look until the finger lifts or the touch is taken from it.
        if (std::abs(touch.point.x - pressPoint_.x) < SidewaysLimit) return;
        touched_ = {};
        buttonTook_ = false;
        button->take({TouchPhase::Cancelled, touch.point, touch.finger});
        return;
    }
    if (touch.phase == TouchPhase::Ended) buttonTook_ = buttonAt(touch.point) == button.get();
    if (touch.phase != TouchPhase::Began) touched_ = {};
    button->take(touch);
}

void Cell::finish(const Touch& touch) {
    take(touch);
    if (!buttonTook_) onTap(touch.point);
}

bool Cell::touchesButton() const {
    return touched_.get() != nullptr;
}

void Cell::onTap(Vec2 screenPoint) {
    if (auto tapped = tapped_) tapped(screenPoint);
}
