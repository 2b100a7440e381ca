#include "engine/pictures/BitmapLabel.h"

#include "engine/pictures/Canvas.h"
#include "engine/pictures/Texture.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Utf8.h"
#include "engine/services/Value.h"

#include <unordered_map>

struct BitmapLabel::Font {
    struct Glyph {
        Rect part;
        double advance;
    };
    /// By name, so that fonts that nobody shows don't keep their pictures.
    std::string picture;
    double height = 0;
    std::unordered_map<char32_t, Glyph> glyphs;

    const Glyph* glyph(char32_t character) const {
        auto found = glyphs.find(character);
        return found == glyphs.end() ? nullptr : &found->second;
    }
};

struct BitmapLabel::Fonts {
    std::unordered_map<std::string, std::shared_ptr<const Font>> known;

    Fonts() {
        Files::whenReplaced([this] { known.clear(); });
    }
};

std::shared_ptr<const BitmapLabel::Font> BitmapLabel::load(const std::string& fontFile) {
    static Fonts fonts;
    std::shared_ptr<const Font>& known = fonts.known[fontFile];
    if (known) return known;

    auto font = std::make_shared<Font>();
    std::optional<std::string> text = Files::read(fontFile);
    Value data = text ? Value::parse(*text) : Value();
    if (!data.isRecord()) Log::error("Number font " + std::string(text ? "broken: " : "missing: ") + fontFile);
    for (const auto& [name, place] : data["glyphs"].fields()) {
        if (name.empty()) continue;
        size_t at = 0;
        Rect part = {place[0].toReal(), place[1].toReal(), place[2].toReal(), place[3].toReal()};
        font->glyphs[Utf8::next(name, at)] = {part, place[4].toReal(part.width)};
    }
    font->height = data["height"].toReal();
    if (data["picture"].isText())
        font->picture = fontFile.substr(0, fontFile.rfind('/') + 1) + data["picture"].text();
    return known = font;
}

BitmapLabel::BitmapLabel(const std::string& fontFile, std::string_view text)
    : text_(text) {
    setAnchor({0.5, 0.5});
    setFont(fontFile);
}

void BitmapLabel::setText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    measure();
}

void BitmapLabel::setFont(const std::string& fontFile) {
    font_ = load(fontFile);
    texture_ = Textures::load(font_->picture);
    measure();
}

void BitmapLabel::measure() {
    double width = 0;
    for (size_t at = 0; at < text_.size();)
        if (const Font::Glyph* glyph = font_->glyph(Utf8::next(text_, at))) width += glyph->advance;
    setSize({width, font_->height});
}

void BitmapLabel::paint(Canvas& canvas) {
    if (!texture_) return;
    double x = 0;
    for (size_t at = 0; at < text_.size();) {
        const Font::Glyph* glyph = font_->glyph(Utf8::next(text_, at));
        if (!glyph) continue;
        double y = font_->height - glyph->part.height;
        canvas.picture(*texture_, glyph->part, {x, y, glyph->part.width, glyph->part.height});
        x += glyph->advance;
    }
}
