#include "simulator/NumberBox.h"

#include "engine/input/TextBox.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/services/Value.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "shell/Global.h"

namespace {

constexpr Size Extent = {104, 72}, Field = {92, 44}, Entry = {68, 32};
constexpr int Digits = 5;

} // namespace

NumberBox::NumberBox(std::string_view caption, std::optional<Bounds> bounds)
    : bounds_(bounds) {
    setAnchor(Center);
    setSize(Extent);
    place(add<Label>(caption, FONTS_SIZE_TINY, Hue::Muted), {Extent.width / 2, Extent.height - 10}, Center);
    auto* frame = place(add<NinePatch>(commonImage("info_bg_38.png"), Field),
                        {Extent.width / 2, Field.height / 2}, Center);
    box_ = place(frame->add<TextBox>(Entry, FONTS_SIZE_SMALL, Hue::Cream), middleOf(frame));
    box_->setText("1");
    box_->setNumeric(true);
    box_->setMaxLength(Digits);
    box_->onChange([this](TextBox::Change change) {
        if (change == TextBox::Change::Ended) correct();
    });
}

int64_t NumberBox::value() const {
    return Value(box_->text()).toInt();
}

void NumberBox::setValue(int64_t value) {
    box_->setText(std::to_string(value));
}

void NumberBox::correct() {
    if (box_->text().empty())
        setValue(bounds_ ? bounds_->unreadable : 0);
    else if (bounds_ && (value() < bounds_->least || value() > bounds_->most))
        setValue(bounds_->otherwise);
}
