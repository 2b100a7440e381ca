#include "kit/text/RichLabel.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"

#include <algorithm>

void RichLabel::print(std::string_view text, double fontSize, Color color) {
    set(make<Label>(text, fontSize, color));
}

void RichLabel::println(std::string_view text, double fontSize, Color color) {
    print(text, fontSize, color);
    endLine();
}

void RichLabel::addIcon(Ref<Node> icon) {
    set(std::move(icon));
}

void RichLabel::set(Ref<Node> piece) {
    addChild(piece);
    line_.push_back(piece.get());
    double height = piece->size().height * piece->scaleY();
    if (height > lineHeight_) {
        lineHeight_ = height;
        // The tallest piece so far decides where the line's middle lies.
        if (!first_) middle_ = foot_ - gap_ - lineHeight_ / 2;
        for (Node* earlier : line_) earlier->setPosition(earlier->position().x, middle_);
    }
    place(piece.get(), {cursor_, middle_}, Left);
    cursor_ += piece->size().width * piece->scaleX();
}

void RichLabel::endLine() {
    foot_ = middle_ - lineHeight_ / 2;
    first_ = false;
    line_.clear();
    cursor_ = lineHeight_ = 0;
}
