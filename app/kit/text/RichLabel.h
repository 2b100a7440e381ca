#pragma once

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
    /// The same, and ends the line.
    void println(std::string_view text, double fontSize = FONTS_SIZE_SMALL, Color color = {});
    void addIcon(Ref<Node> icon);

    /// Room between two lines.
    void setSpaceY(double gap) { gap_ = gap; } ///< nobody calls it yet
    /// Extra room before the next piece only; may be negative.
    void setSpaceX(double room) { cursor_ += room; }

private:
    void set(Ref<Node> piece);
    void endLine();

    /// The pieces of the line that is being set.
    std::vector<Node*> line_;
    double cursor_ = 0;
    double middle_ = 0;
    double lineHeight_ = 0;
    double foot_ = 0;
    bool first_ = true;
    double gap_ = 10;
};
