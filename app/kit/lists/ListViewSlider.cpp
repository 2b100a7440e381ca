#include "kit/lists/ListViewSlider.h"

#include "engine/pictures/NinePatch.h"
#include "engine/world/Action.h"
#include "kit/Place.h"

#include <algorithm>

ListViewSlider::ListViewSlider(bool vertical, double length)
    : vertical_(vertical)
    , length_(length) {
    setAnchor(Center);
    setCascadeOpacity(true);
    setOpacity(0);
    auto* track = add<NinePatch>(commonImage(vertical ? "scroll_bar_bg.png" : "scroll_bar_bg_h.png"));
    track->setSize(vertical ? Size{track->size().width, length} : Size{length, track->size().height});
    setSize(track->size());
    place(track, middleOf(this));
    bar_ = add<NinePatch>(commonImage(vertical ? "scroll_bar.png" : "scroll_bar_h.png"));
    barWidth_ = vertical ? bar_->size().width : bar_->size().height;
    setBarPercent(1);
}

void ListViewSlider::setBarPercent(double share) {
    share_ = std::clamp(share, 0.0, 1.0);
    bar_->setSize(vertical_ ? Size{barWidth_, length_ * share_} : Size{length_ * share_, barWidth_});
    slide(0);
}

void ListViewSlider::slide(double position) {
    position = std::clamp(position, -1.0, 2.0);
    double bar = length_ * share_;
    double squash = position < 0 ? 1 + position : position > 1 ? 2 - position : 1;
    double start = (length_ - bar) * std::clamp(position, 0.0, 1.0) + (position > 1 ? bar * (1 - squash) : 0);
    double middle = start + bar * squash / 2;
    if (vertical_) {
        bar_->setScale(1, squash);
        bar_->setPosition(size().width / 2, length_ - middle);
    } else {
        bar_->setScale(squash, 1);
        bar_->setPosition(middle, size().height / 2);
    }
}

void ListViewSlider::appear() {
    stopAllActions();
    leaving_ = false;
    if (shown_)
        setOpacity(255);
    else
        run(fadeIn(0.15));
    shown_ = true;
}

void ListViewSlider::disappear() {
    if (!shown_ || leaving_) return;
    leaving_ = true;
    run(sequence({delay(0.4), fadeOut(0.3), call([this] { shown_ = leaving_ = false; })}));
}
