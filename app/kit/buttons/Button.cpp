#include "kit/buttons/Button.h"

#include "kit/lists/Cell.h"
#include "shell/ManagerSound.h"

Button::Button(Tapped tapped)
    : tapped_(std::move(tapped)) {
    setAnchor({0.5, 0.5});
    setCascadeColor(true);
    setCascadeOpacity(true);
    listen(true);
}

void Button::listen(bool swallow) {
    onTouch([this](const Touch& touch) { return !cell_ && take(touch); }, swallow);
}

void Button::onEnter() {
    cell_ = {};
    for (Node* above = parent(); above && !cell_; above = above->parent()) cell_ = dynamic_cast<Cell*>(above);
    if (cell_) cell_->adopt(this);
}

void Button::setEnabled(bool enabled) {
    enabled_ = enabled;
    if (!enabled) letGo({});
}

bool Button::take(const Touch& touch) {
    if (!shown() || !enabled_) {
        letGo(touch.point);
        return false;
    }
    if (touch.phase == TouchPhase::Began) {
        letGo({});
        pressed_ = true;
        watch_ = everyStep([this] {
            if (!shown() || !touchEnabled()) letGo({});
        });
        onPressed(touch.point);
        return true;
    }
    if (!pressed_) return false;
    if (touch.phase == TouchPhase::Moved) {
        onMoved(touch.point);
        return true;
    }
    letGo(touch.point);
    if (touch.phase == TouchPhase::Ended && covers(touch.point)) tap();
    return true;
}

void Button::letGo(Vec2 point) {
    if (!std::exchange(pressed_, false)) return;
    stopTimer(watch_);
    onReleased(point);
}

void Button::tap() {
    ManagerSound::playSound(sound_);
    if (auto tapped = tapped_) tapped();
}
