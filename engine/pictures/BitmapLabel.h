#pragma once

#include "engine/world/Node.h"

#include <memory>
#include <string>
#include <string_view>

class Texture;

/// A line of painted digits and signs. The font is a JSON file with the place of each glyph in a picture beside
/// it: `{"picture":"num_1.png","height":26,"glyphs":{"0":[x,y,width,height,advance], ...}}`.
/// A character that the font lacks is skipped.
class BitmapLabel : public Node {
public:
    explicit BitmapLabel(const std::string& fontFile, std::string_view text = {});

    void setText(std::string_view text);
    const std::string& text() const { return text_; }
    void setFont(const std::string& fontFile);

protected:
    void paint(Canvas& canvas) override;

private:
    struct Font;
    struct Fonts;
    static std::shared_ptr<const Font> load(const std::string& fontFile);
    void measure();

    std::string text_;
    std::shared_ptr<const Font> font_;
    std::shared_ptr<const Texture> texture_;
};
