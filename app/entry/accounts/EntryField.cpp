#include "entry/accounts/EntryField.h"

#include "engine/input/TextBox.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"

namespace {

constexpr Size FieldSize = {420, 60};
constexpr Size TextSize = {340, 44};

} // namespace

EntryField::EntryField(const std::string& hint, Kind kind)
    : hint_(hint)
    , kind_(kind) {
    setAnchor(Center);
    setSize(FieldSize);
    place(add<Sprite>(commonImage("login/accountbg.png")), middleOf(this));
    box_ = place(add<TextBox>(TextSize, 25), {22 + TextSize.width / 2, FieldSize.height / 2});
    box_->setKeysOnly(true);
    setText(hint);
    box_->onChange([this](TextBox::Change) {
        if (box_->text() == hint_) box_->setText("");
        show();
    });
}

std::string EntryField::text() const {
    std::string text = box_->text();
    if (text == hint_) return {};
    std::erase(text, ' ');
    return text;
}

void EntryField::setText(std::string_view text) {
    box_->setText(text);
    show();
}

void EntryField::show() {
    bool isHint = box_->text() == hint_;
    box_->setMasked(kind_ == Secret && !isHint);
    box_->setColor(isHint ? Hue::Muted : Hue::Cream);
}
