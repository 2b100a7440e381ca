#pragma once

#include "engine/pictures/ColoredText.h"
#include "engine/pictures/Font.h"
#include "engine/world/Node.h"

#include <string>

/// Text on the screen. Its size is known at once; setting the text it shows already costs nothing.
class Label : public Node {
public:
    explicit Label(std::string_view text = {}, double fontSize = 24, Color color = {});
    explicit Label(const ColoredText& text, double fontSize = 24);

    void setText(std::string_view text);
    const std::string& text() const { return text_; }
    void setFontSize(double fontSize);
    double fontSize() const { return fontSize_; }

    /// The room for the text; lines wrap at its width. A width or height of 0 is as large as the text needs.
    void setBox(Size box);
    Size box() const { return box_; }
    void setAlign(Align align, VerticalAlign vertical = VerticalAlign::Top);
    /// A border round each letter; a width of 0 takes it off.
    void setOutline(Color color, double width = 1);
    void setShadow(Color color, Vec2 way = {1, -1});

    /// What its lines cover; a box may be larger.
    Rect written() const;
    double lineHeight() const;
    int lineCount() const { return static_cast<int>(lines_.size()); }

protected:
    void paint(Canvas& canvas) override;

private:
    void layOut();
    std::vector<Font::Letter> write(double outline) const;

    std::string text_;
    std::vector<std::string> lines_;
    double fontSize_;
    Size box_;
    Align align_ = Align::Left;
    VerticalAlign vertical_ = VerticalAlign::Top;
    double outlineWidth_ = 0;
    Color outlineColor_;
    bool hasShadow_ = false;
    Color shadowColor_;
    Vec2 shadowWay_;
    /// Drawn once for each change of text or screen.
    std::vector<Font::Letter> letters_;
    std::vector<Font::Letter> outline_;
    double writtenScale_ = 0;
};
