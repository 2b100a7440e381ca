#include "kit/ProgressBar.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "shell/Global.h"

#include <algorithm>

namespace {

constexpr double Stride = 0.02; // a step

} // namespace

ProgressBar::ProgressBar(const std::string& bar, const std::string& background, Direction direction)
    : direction_(direction) {
    setAnchor(Center);
    setCascadeColor(true);
    setCascadeOpacity(true);
    if (!background.empty()) bed_ = add<Sprite>(commonImage(background));
    bar_ = add<Sprite>(commonImage(bar));
    full_ = bar_->size();
    setSize(full_);
    // What it has more reaches out at the left.
    if (bed_) place(bed_, {full_.width, full_.height / 2}, Right);
    place(bar_, {0, 0}, LowerLeft);
    setPercent(0);
}

void ProgressBar::setPercent(double share) {
    share_ = std::clamp(share, 0.0, 1.0);
    if (direction_ == DIRECTION_HORIZONTAL)
        bar_->setCrop({0, 0, full_.width * share_, full_.height});
    else
        bar_->setCrop({0, full_.height * (1 - share_), full_.width, full_.height * share_});
}

void ProgressBar::setBar(const std::string& bar) {
    bar_->setPicture(commonImage(bar));
    setPercent(share_);
}

void ProgressBar::setText(std::string_view text) {
    if (!label_) {
        label_ = place(add<Label>("", FONTS_SIZE_TINY), middleOf(this));
        label_->setOutline({30, 12, 6}, 2);
    }
    label_->setText(text);
}

void ProgressBar::animatePercent(double from, double to, int rounds, std::function<void()> ended) {
    reached_ = std::clamp(from, 0.0, 1.0);
    target_ = std::clamp(to, 0.0, 1.0);
    rounds_ = std::max(rounds, 0);
    stride_ = Stride * speed_ * (rounds_ == 0 && target_ < reached_ ? -1 : 1);
    ended_ = std::move(ended);
    setPercent(reached_);
    stopTimer(moving_);
    moving_ = everyStep([this] { step(); });
}

void ProgressBar::step() {
    bool arrived = rounds_ == 0 && (stride_ < 0 ? reached_ <= target_ : reached_ >= target_);
    if (arrived) {
        stopTimer(moving_);
        setPercent(target_);
        if (auto ended = std::exchange(ended_, {})) ended();
        return;
    }
    reached_ += stride_;
    setPercent(reached_);
    if (rounds_ > 0 && reached_ >= 1) {
        --rounds_;
        reached_ = 0;
    }
}
