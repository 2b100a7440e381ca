#include "gangs/WritingField.h"

#include "engine/input/TextBox.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "shell/Global.h"

WritingField::WritingField(Size size, int maxLength, const char* picture)
    : NinePatch(commonImage(picture), size)
    , box_(add<TextBox>(Size{size.width - 44, size.height - 32}, FONTS_SIZE_MEDIUM, Hue::Cream)) {
    place(box_, middleOf(this));
    box_->setMultiline(true);
    box_->setMaxLength(maxLength);
}

std::string WritingField::text() const {
    return box_->text();
}

void WritingField::setText(std::string_view text) {
    box_->setText(text);
}

void WritingField::setDefault(std::string_view text) {
    box_->setText(text);
    box_->onChange([box = box_, text = std::string(text)](TextBox::Change change) {
        if (change == TextBox::Change::Began && box->text() == text) box->setText("");
        if (change == TextBox::Change::Ended && box->text().empty()) box->setText(text);
    });
}
