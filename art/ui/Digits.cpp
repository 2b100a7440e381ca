#include "art/Saving.h"
#include "art/ui/Look.h"

#include <algorithm>
#include <cmath>
#include <sstream>

using namespace look;

// Digits as pictures: fonts with their measures, and plain strips of equal cells.
namespace {
struct Style {
    Colour top, bottom, rim;
    double rimWidth = 3;
};

std::vector<std::string> signsOf(const std::string& text) {
    std::vector<std::string> signs;
    for (unsigned char c : text) {
        if ((c & 0xc0) != 0x80) signs.emplace_back();
        signs.back() += char(c);
    }
    return signs;
}

// Size at which digits with their rim fill a height.
double sizeFor(double height, double rim) {
    return (height - rim) / (Path::text("0", 100).bounds().h / 100);
}

void sign(Canvas& c, const std::string& text, double size, double x, double y, const Style& s) {
    Path digit = Path::text("0", size);
    Path letter = Path::text(text, size);
    // Digits sit in the middle of the line; everything keeps its place beside them.
    double lift = -digit.bounds().centre().y;
    Box b = letter.bounds();
    double fit = std::min(1.0, (c.height() - s.rimWidth) / b.h);
    if (fit < 1) letter = letter.moved(0, -b.centre().y).scaled(fit, fit), lift = 0;
    letter = letter.moved(x, y + lift);
    c.stroke(letter, s.rim, s.rimWidth);
    // A little fatter than written, for digits are read in passing.
    Paint face = Paint::vertical(y - size * 0.36, y + size * 0.36, s.top, s.bottom);
    c.fill(letter, face);
    c.stroke(letter, face, size * 0.028);
}

void font(Jobs& jobs, int number, const std::string& signs, int height, const Style& style) {
    std::string base = "image/font/num_" + std::to_string(number);
    jobs.files(
        {base + ".fnt", base + ".png"},
        [=](const std::string& folder) {
            double size = sizeFor(height, style.rimWidth);
            struct Glyph {
                std::string text;
                int x, width, advance;
            };
            std::vector<Glyph> glyphs;
            int x = 0, margin = int(std::ceil(style.rimWidth / 2)) + 1;
            int digit = int(std::ceil(Path::text("0", size).bounds().w + style.rimWidth * 0.5));
            for (auto& text : signsOf(signs)) {
                double scale = std::min(1.0, (height - style.rimWidth) / Path::text(text, size).bounds().h);
                // Digits share one advance, so that a counting number does not tremble.
                bool isDigit = text[0] >= '0' && text[0] <= '9';
                int advance =
                    isDigit ? digit
                            : int(std::ceil(Path::text(text, size).bounds().w * scale + style.rimWidth * 0.5));
                glyphs.push_back({text, x, advance + 2 * margin, advance});
                x += advance + 2 * margin + 1;
            }
            Canvas c(x, height);
            std::ostringstream out;
            out << "{\"picture\":\"num_" << number << ".png\",\"height\":" << height << ",\"glyphs\":{\n";
            for (size_t i = 0; i < glyphs.size(); i++) {
                const Glyph& g = glyphs[i];
                Path letter = Path::text(g.text, size);
                Box b = letter.bounds();
                double middle =
                    g.x + g.width / 2.0 - (b.x + b.w / 2) * std::min(1.0, (height - style.rimWidth) / b.h);
                sign(c, g.text, size, middle, height / 2.0, style);
                out << "\"" << g.text << "\":[" << g.x << ",0," << g.width << "," << height << "," << g.advance
                    << "]" << (i + 1 < glyphs.size() ? ",\n" : "\n");
            }
            out << "}}\n";
            saveWhole(folder + base + ".fnt", out.str());
            c.save(folder + base + ".png");
        },
        signs + std::to_string(height));
}

void strip(Jobs& jobs, const std::string& name, const std::string& signs, int cell, int height,
           const Style& style) {
    int count = int(signs.size());
    jobs.picture("image/common/fight/" + name, cell * count, height, [=](Canvas& c) {
        double size = sizeFor(height, style.rimWidth + 1);
        size = std::min(size, size * (cell - style.rimWidth) / Path::text("0", size).bounds().w);
        for (int i = 0; i < count; i++) {
            std::string text(1, signs[i]);
            Box b = Path::text(text, size).bounds();
            sign(c, text, size, cell * (i + 0.5) - (b.x + b.w / 2), height / 2.0, style);
        }
    });
}

const Family digits(__FILE__, [](Jobs& jobs) {
    const Colour dark = rgb(0x1c0a06);
    const std::string ten = "0123456789";
    font(jobs, 1, ten + "+", 36, {rgb(0xffe0a8), rgb(0xc07a34), rgb(0x2f1206), 4});
    font(jobs, 3, ten, 24, {rgb(0xffffff), rgb(0xf0e4cc), dark, 3});
    font(jobs, 4, ten + "+", 28, {rgb(0xfff2b0), rgb(0xf0a930), rgb(0x3a1606), 3.4});
    font(jobs, 8, ten + "/+x.%级", 22, {rgb(0xffffff), rgb(0xf4ead6), rgb(0x0c0403), 3});
    font(jobs, 9, ten + "/", 26, {rgb(0xd6ff9a), rgb(0x5cc83a), rgb(0x0c2408), 3.2});
    font(jobs, 10, ten + "/", 26, {rgb(0xffa890), rgb(0xf04028), rgb(0x340805), 3.2});
    font(jobs, 12, ten, 44, {rgb(0xfff4a8), rgb(0xf07a1c), rgb(0x4a1004), 5});
    font(jobs, 13, ten + ",/", 26, {rgb(0xd6ff9a), rgb(0x62c840), rgb(0x0c2408), 3});
    font(jobs, 14, ten + ",/", 26, {rgb(0xfff8e2), rgb(0xf2d7a0), rgb(0x2a1008), 3});
    font(jobs, 15, ten, 24, {rgb(0xfff2b0), rgb(0xf2b23a), rgb(0x3a1606), 3});
    font(jobs, 17, ten + "+", 32, {rgb(0xffe08a), rgb(0xf0701c), rgb(0x3a0e04), 4});

    strip(jobs, "golden_num", ten + ":", 16, 20, {rgb(0xfff2b0), rgb(0xf0a930), rgb(0x3a1606), 2.6});
    const std::string all = ten + "-+";
    strip(jobs, "green_num", all, 30, 42, {rgb(0xe2ffb0), rgb(0x4cc02c), rgb(0x0a2406), 4.6});
    strip(jobs, "hp_num1", all, 30, 42, {rgb(0xffe69a), rgb(0xf0501c), rgb(0x3a0804), 4.6});
    strip(jobs, "hp_num2", all, 30, 42, {rgb(0xffd0c0), rgb(0xd82a1c), rgb(0x2c0505), 4.6});
    strip(jobs, "yellow_num", all, 30, 42, {rgb(0xfffbc0), rgb(0xf2bc20), rgb(0x3a2204), 4.6});
    strip(jobs, "mana_num1", all, 30, 42, {rgb(0xd0f4ff), rgb(0x2f94e8), rgb(0x061c3a), 4.6});
    strip(jobs, "mana_num2", all, 30, 42, {rgb(0xe8d8ff), rgb(0x8a4ae0), rgb(0x1c0a3a), 4.6});
});
} // namespace
