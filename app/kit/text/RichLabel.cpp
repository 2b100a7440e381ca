#include "kit/text/RichLabel.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"

void RichLabel::print(std::string_view text, double fontSize, Color color) {
    set(make<Label>(text, fontSize, color));
}

void RichLabel::print(const ColoredText& text, double fontSize) {
    print(text.text, fontSize, text.color);
}

void RichLabel::println(std::string_view text, double fontSize, Color color) {
    if (endedLine_) cursor_.y -= gap_;
    Node* last = set(make<Label>(text, fontSize, color));
    cursor_ = {0, cursor_.y - last->size().height / 2 - gap_};
    endedLine_ = true;
}

void RichLabel::println(const ColoredText& text, double fontSize) {
    println(text.text, fontSize, text.color);
}

void RichLabel::addIcon(Ref<Node> icon) {
    set(std::move(icon));
}

Node* RichLabel::set(Ref<Node> piece) {
    addChild(place(piece.get(), cursor_, Left));
    cursor_.x += piece->size().width * piece->scaleX();
    endedLine_ = false;
    return piece.get();
}
