#include "engine/pictures/Font.h"

#include "engine/pictures/Texture.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/services/Utf8.h"
#include "engine/world/Screen.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace {

/// Text is measured at this size and scaled, so that its width doesn't depend on the screen.
constexpr int MeasuredSize = 200;
constexpr int LargestSize = 200;
constexpr int PageSize = 1024;
/// Beyond this many pages the letters are drawn anew: a run meets few sizes, but a long one may meet many
/// letters.
constexpr size_t MostPages = 12;

/// A letter drawn in white on one of the pages.
struct Glyph {
    int page = -1;
    SDL_Rect part = {};
    /// From the pen to the left edge of the part, in pixels.
    int left = 0;
};

struct Face {
    TTF_Font* font = nullptr;
    TTF_Font* measure = nullptr;
    int size = 0;
    int outline = 0;
    std::unordered_map<char32_t, float> advances;
    std::unordered_map<uint64_t, Glyph> glyphs;

    std::vector<std::shared_ptr<Texture>> pages;
    /// Where the next letter goes on the last page, and how high its row is so far.
    SDL_Point next = {};
    int rowHeight = 0;

    Face() {
        std::string path = Settings::text("fonts.text");
        if (TTF_Init() == 0) {
            measure = TTF_OpenFont(path.c_str(), MeasuredSize);
            font = TTF_OpenFont(path.c_str(), size = 24);
        }
        if (!font || !measure) {
            Log::error("Font can't be read: " + path + " (" + TTF_GetError() + ")");
            font = measure = nullptr;
            return;
        }
        TTF_SetFontHinting(font, TTF_HINTING_LIGHT);
    }

    static Face& get() {
        // Lives to the very end: other static objects may hold labels.
        static Face* face = new Face;
        return *face;
    }

    /// What it lacks it would draw as a box.
    bool has(char32_t character) const { return !measure || TTF_GlyphIsProvided32(measure, character); }

    double advance(char32_t character) {
        auto [known, isNew] = advances.try_emplace(character);
        if (!isNew) return known->second;
        int pixels = 0;
        if (character < ' ' || !has(character))
            known->second = 0;
        else if (measure &&
                 TTF_GlyphMetrics32(measure, character, nullptr, nullptr, nullptr, nullptr, &pixels) == 0)
            known->second = static_cast<float>(pixels) / MeasuredSize;
        else
            known->second = character < 0x2e80 ? 0.5f : 1;
        return known->second;
    }

    /// Where a part of that size goes on the pages.
    SDL_Rect room(int width, int height) {
        if (next.x + width > PageSize) next = {0, next.y + rowHeight + 1}, rowHeight = 0;
        if (pages.empty() || next.y + height > PageSize) {
            if (pages.size() >= MostPages) {
                pages.clear();
                glyphs.clear();
            }
            SDL_Surface* page =
                SDL_CreateRGBSurfaceWithFormat(0, PageSize, PageSize, 32, SDL_PIXELFORMAT_ARGB8888);
            SDL_FillRect(page, nullptr, 0x00ffffff);
            pages.push_back(Texture::fromSurface(page));
            next = {};
            rowHeight = 0;
        }
        SDL_Rect place = {next.x, next.y, width, height};
        next.x += width + 1;
        rowHeight = std::max(rowHeight, height);
        return place;
    }

    Glyph draw(char32_t character, int pixels, int border) {
        if (!font || character <= ' ' || !has(character)) return {};
        if (size != pixels) TTF_SetFontSize(font, size = pixels);
        if (outline != border) TTF_SetFontOutline(font, outline = border);
        SDL_Surface* drawn = TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255});
        if (!drawn) return {};
        int left = 0;
        TTF_GlyphMetrics32(font, character, &left, nullptr, nullptr, nullptr, nullptr);
        Glyph glyph;
        if (drawn->w <= PageSize && drawn->h <= PageSize) {
            glyph.part = room(drawn->w, drawn->h);
            glyph.page = static_cast<int>(pages.size()) - 1;
            glyph.left = std::min(left, 0) - border;
            pages.back()->write(drawn, glyph.part.x, glyph.part.y);
        }
        SDL_FreeSurface(drawn);
        return glyph;
    }

    Glyph glyph(char32_t character, int pixels, int border) {
        uint64_t key = character | uint64_t(pixels) << 32 | uint64_t(border) << 48;
        if (auto known = glyphs.find(key); known != glyphs.end()) return known->second;
        Glyph drawn = draw(character, pixels, border);
        return glyphs[key] = drawn;
    }
};

/// Letters and digits that belong together, with the signs inside numbers.
bool inWord(char32_t c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '.' || c == ',' ||
           c == '%' || c == '+' || c == '-' || c == ':' || c == '/' || c == '\'' || c == '_' ||
           (c >= 0xc0 && c < 0x2000);
}

/// Signs that never begin a line.
bool closes(char32_t c) {
    constexpr std::u32string_view Signs = U"，。、！？；：）】》」』”’…!?;)]}";
    return Signs.find(c) != Signs.npos;
}

} // namespace

bool Font::has(char32_t character) {
    return Face::get().has(character);
}

double Font::width(std::string_view text, double fontSize) {
    double width = 0;
    for (size_t at = 0; at < text.size();) width += Face::get().advance(Utf8::next(text, at));
    return width * fontSize;
}

double Font::lineHeight(double fontSize) {
    TTF_Font* font = Face::get().measure;
    return std::ceil(fontSize * (font ? double(TTF_FontHeight(font)) / MeasuredSize : 1.2));
}

std::vector<std::string> Font::wrap(std::string_view text, double fontSize, double width) {
    std::vector<std::string> lines;
    // Nobody sees a letter stand out by less than a unit, but everybody one that is left alone on a line.
    constexpr double Unseen = 0.9;
    double room = width > 0 ? (width + Unseen) / fontSize : HUGE_VAL;
    size_t lineStart = 0, wordStart = 0;
    double lineWidth = 0, wordWidth = 0;
    char32_t previous = 0;
    auto breakAt = [&](size_t end, size_t next) {
        lines.emplace_back(text.substr(lineStart, end - lineStart));
        lineStart = next;
    };
    for (size_t at = 0; at < text.size();) {
        size_t start = at;
        char32_t character = Utf8::next(text, at);
        if (character == '\n') {
            breakAt(start > lineStart && text[start - 1] == '\r' ? start - 1 : start, at);
            wordStart = at;
            lineWidth = wordWidth = 0;
            previous = 0;
            continue;
        }
        if (!closes(character) && (!inWord(character) || !inWord(previous))) {
            wordStart = start;
            wordWidth = 0;
        }
        previous = character;
        double advance = Face::get().advance(character);
        // A blank never starts a line; it hangs over the end unseen. Nor does what takes no room.
        if (advance > 0 && lineWidth + advance > room && start > lineStart && character != ' ') {
            bool wordFits = wordStart > lineStart;
            breakAt(wordFits ? wordStart : start, wordFits ? wordStart : start);
            lineWidth = wordFits ? wordWidth : 0;
            if (!wordFits) wordStart = start, wordWidth = 0;
        }
        lineWidth += advance;
        wordWidth += advance;
    }
    breakAt(text.size(), text.size());
    return lines;
}

void Font::write(std::vector<Letter>& letters, std::string_view line, double fontSize, Vec2 upperLeft,
                 double outline) {
    Face& face = Face::get();
    double scale = Screen::scale();
    int pixels = std::clamp(static_cast<int>(std::lround(fontSize * scale)), 1, LargestSize);
    int border = outline > 0 ? std::clamp(static_cast<int>(std::lround(outline * scale)), 1, 20) : 0;
    // Design units for a pixel of the drawn letters: letters stay sharp where that is a pixel of the screen.
    double unit = fontSize / pixels;
    auto onPixel = [&](double length) { return std::round(length / unit) * unit; };

    double pen = upperLeft.x;
    for (size_t at = 0; at < line.size();) {
        char32_t character = Utf8::next(line, at);
        Glyph glyph = face.glyph(character, pixels, border);
        if (glyph.page >= 0) {
            double left = onPixel(pen) + glyph.left * unit, top = onPixel(upperLeft.y) + border * unit;
            double width = glyph.part.w, height = glyph.part.h;
            letters.push_back({face.pages[glyph.page],
                               {double(glyph.part.x), double(glyph.part.y), width, height},
                               {left, top - height * unit, width * unit, height * unit}});
        }
        pen += face.advance(character) * fontSize;
    }
}
