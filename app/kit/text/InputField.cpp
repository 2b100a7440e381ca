#include "kit/text/InputField.h"

#include "engine/input/TextBox.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "shell/Global.h"

namespace {

constexpr double Margin = 18;

} // namespace

InputField::InputField(Size size)
    : NinePatch(commonImage("info_bg_38.png"), size)
    , box_(add<TextBox>(Size{size.width - 2 * Margin, size.height - 16}, FONTS_SIZE_SMALL, Hue::Cream)) {
    place(box_, middleOf(this));
}

std::string InputField::text() const {
    std::string typed = box_->text();
    std::erase(typed, ' ');
    return typed;
}

void InputField::setText(std::string_view text) {
    box_->setText(text);
}

void InputField::setMaxLength(int characters) {
    box_->setMaxLength(characters);
}
