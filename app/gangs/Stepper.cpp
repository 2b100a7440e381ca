#include "gangs/Stepper.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/TouchButton.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"

#include <memory>

namespace {

constexpr double Reach = 176; // of the arrows from the middle
constexpr double Tick = 0.1;  // seconds
constexpr int SilentTicks = 6;

} // namespace

Stepper::Stepper(int first, int last, int value, Write write)
    : first_(first)
    , last_(last)
    , value_(value)
    , write_(std::move(write)) {
    auto* plate = add<Sprite>(commonImage("gang/selectBg.png"));
    label_ = place(plate->add<Label>(write_(value), FONTS_SIZE_SMALL, Hue::Cream), middleOf(plate), Center);
    addArrow(-1);
    addArrow(1);
}

void Stepper::addArrow(int direction) {
    constexpr double Rest = 0.9, Pressed = 0.8;
    auto picture = make<Sprite>(commonImage("btn_prev_normal.png"));
    picture->setMirrored(direction > 0);
    auto* arrow = place(add<TouchButton>(picture), {direction * Reach, 0});
    arrow->setScale(Rest);
    arrow->setSound("");
    auto timer = std::make_shared<TimerId>(0);
    arrow->whenPressed([=, this](Vec2) {
        arrow->setScale(Pressed);
        auto ticks = std::make_shared<int>(1);
        *timer = arrow->every(Tick, [=, this] {
            if (++*ticks > SilentTicks) step(direction);
        });
    });
    arrow->whenReleased([=, this](Vec2) {
        arrow->stopTimer(*timer);
        arrow->setScale(Rest);
        step(direction);
    });
}

void Stepper::step(int direction) {
    ManagerSound::playNormalButtonSound();
    value_ += direction;
    if (value_ > last_) value_ = first_;
    if (value_ < first_) value_ = last_;
    label_->setText(write_(value_));
}
