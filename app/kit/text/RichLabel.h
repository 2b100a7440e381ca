#pragma once

#include "engine/pictures/ColoredText.h"
#include "engine/world/Node.h"
#include "shell/Global.h"

#include <string_view>

/// Sets pieces of text and small pictures one after another, as a printer does: for lines in several colours.
/// It grows to the right and downwards from its position; the first line is centred on it.
///
///     auto* cost = place(card->add<RichLabel>(), {20, 80});
///     cost->print("花费 ");
///     cost->addIcon(make<Sprite>(commonImage("icon_ingot.png")));
///     cost->println("50", FONTS_SIZE_SMALL, {255, 210, 90});
class RichLabel : public Node {
public:
    /// Sets a piece behind what is there.
    void print(std::string_view text, double fontSize = FONTS_SIZE_SMALL, Color color = {});
    void print(const ColoredText& text, double fontSize = FONTS_SIZE_SMALL);
    /// The same, and ends the line.
    void println(std::string_view text, double fontSize = FONTS_SIZE_SMALL, Color color = {});
    void println(const ColoredText& text, double fontSize = FONTS_SIZE_SMALL);
    void addIcon(Ref<Node> icon);

    /// From the foot of a line to the middle of the next, and twice that to one of a single piece.
    void setSpaceY(double gap) { gap_ = gap; }
    /// Extra room before the next piece only; may be negative.
    void setSpaceX(double room) { cursor_.x += room; }

private:
    Node* set(Ref<Node> piece);

    Vec2 cursor_;
    double gap_ = 10;
    bool endedLine_ = false;
};
