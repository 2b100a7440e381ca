/*
 * Holds a count from 1 to a limit, set by two step buttons, a button for the most, or a slider.
 * Every way ends in set, which clamps, redraws and reports to the owner, and which drops a count
 * that changes nothing. slideTo and showKnob translate between count and place on the track and
 * must use the same inset.
 */
#include "items/CountBox.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double Upper = 88, Lower = 26; // the two rows
constexpr double Inset = 18;             // of the slider's ends

} // namespace

CountBox::CountBox(std::function<void(int)> changed)
    : changed_(std::move(changed)) {
    setAnchor(Center);
    setSize(Extent);
    auto* caption = place(add<Label>(coloredText("BagText", 23), FONTS_SIZE_SMALL), {16, Upper}, Left);
    number_ = place(add<Label>("1", FONTS_SIZE_BIG, Hue::Seal), {24 + caption->size().width, Upper}, Left);
    auto* most = add<MenuButton>(
        "btn_1", [this] { set(limit_); }, text("BagText", 6));
    place(most, {Extent.width - 62, Upper})->setScale(0.84);
    addTrack();
    place(add<ScaleButton>("btn_minus_normal.png", [this] { set(count_ - 1); }), {26, Lower});
    place(add<ScaleButton>("btn_add_3_normal.png", [this] { set(count_ + 1); }), {Extent.width - 26, Lower});
}

void CountBox::setLimit(int limit) {
    // Keeps the range from 1 to limit_ valid, which std::clamp in set requires.
    limit_ = std::max(limit, 1);
    set(count_);
    // set returns early if the count stays, yet the knob depends on the limit too: a count of 3 is
    // at the end for a limit of 3, but at 2/9 for 10.
    showKnob();
}

void CountBox::addTrack() {
    track_ = place(add<Sprite>(commonImage("slider_bg.png")), {Extent.width / 2, Lower});
    track_->setScale(0.78, 1);
    knob_ = add<Sprite>(commonImage("slider_knob.png"));
    showKnob();
    auto* touch = place(add<Node>(), track_->position(), Center);
    touch->setSize({Extent.width - 104, 54});
    touch->onTouch([this](const Touch& touch) {
        if (touch.phase != TouchPhase::Cancelled) slideTo(touch.point);
        return true;
    });
}

void CountBox::slideTo(Vec2 screenPoint) {
    Size track = track_->size();
    // Measures from inset to inset, and the clamp catches a finger beyond the ends. The cast
    // rounds down: with a limit of 10, a share of 0.5 gives 1 + 4 = 5, and 10 is reached only at
    // the very end.
    double share = (track_->fromScreen(screenPoint).x - Inset) / (track.width - 2 * Inset);
    int count = 1 + static_cast<int>((limit_ - 1) * std::clamp(share, 0.0, 1.0));
    // set would drop an equal count as well, but the sound must not play for it.
    if (count == count_) return;
    ManagerSound::playNormalButtonSound();
    set(count);
}

void CountBox::set(int count) {
    count = std::clamp(count, 1, limit_);
    if (count == count_) return;
    count_ = count;
    number_->setText(std::to_string(count));
    showKnob();
    if (changed_) changed_(count);
}

void CountBox::showKnob() {
    // A limit of 1 would divide by zero, so the knob then rests at the left end.
    double share = limit_ > 1 ? (count_ - 1.0) / (limit_ - 1) : 0;
    Size track = track_->size();
    Vec2 onTrack = {Inset + share * (track.width - 2 * Inset), track.height / 2};
    // The knob is the track's sibling, so the track's scale does not squeeze it; its point has to
    // be carried over to the parent.
    knob_->setPosition(track_->toParent().apply(onTrack));
}
