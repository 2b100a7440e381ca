/*
 * Draws the frames, trays and markers that go round portraits, items and gems, largely in sets
 * with one picture to a quality. The loops turn a quality number into a colour through metalOf,
 * and that colour goes on to border, corners and bed, which lay the metal rim, the corner plates
 * and the sunken ground. Where they meet in one picture the order matters: the bed first, then the
 * border that covers its edge, then plates or gems on the metal. Drawings carry copies of their
 * sizes and colours.
 */
#include "art/emblem/Things.h"
#include "art/ui/Look.h"

#include <algorithm>
#include <cmath>

using namespace look;

namespace {
const std::string C = "image/common/";

// A metal border in a quality's colour round a clear window.
void border(Canvas& c, Colour colour, double width, double radius) {
    double w = c.width(), h = c.height();
    // The metal starts 2 in from the picture's edge, so the window begins at 2 + width. With a
    // width of 9 on a 140 picture it runs from 11 to 129.
    Path outer = Path().roundRect(2, 2, w - 4, h - 4, radius),
         inner = Path().roundRect(2 + width, 2 + width, w - 4 - 2 * width, h - 4 - 2 * width, radius * 0.6);
    // Joined on a copy, because outer and inner are each stroked by themselves below.
    Path ring = Path(outer).add(inner);
    c.fill(ring, Paint::linear({0, 0}, {w, h},
                               {{0, colour.lighter(0.55)},
                                {0.24, colour},
                                {0.5, colour.darker(0.45)},
                                {0.72, colour.lighter(0.1)},
                                {1, colour.darker(0.55)}}));
    c.relief(ring, 1.4, 0.55);
    c.stroke(outer, rgb(0x1a0c08), 1.6);
    c.stroke(inner, rgb(0x1a0c08), 1.8);
    c.stroke(Path().roundRect(3.4, 3.4, w - 6.8, h - 6.8, radius), palette::white.with(0.35), 0.9);
    // Lies 1 outside the window's edge, so the gold runs on the metal and not in the opening.
    c.stroke(Path().roundRect(width + 1, width + 1, w - 2 * width - 2, h - 2 * width - 2, radius * 0.6),
             palette::gold.with(0.9), 1.1);
}

// Small pointed plates on the corners, so that frames of one colour still differ from a plain line.
void corners(Canvas& c, Colour colour, double size) {
    double w = c.width(), h = c.height();
    // Bit 0 of i means right and bit 1 means bottom. The plate is drawn for the top left corner
    // and mirrored into the others: for i = 3 the origin moves to (w, h) and both axes flip, so
    // (2, 7) lands on (w - 2, h - 7). The shading flips too, so each plate is brightest at its own
    // corner.
    for (int i = 0; i < 4; i++) {
        c.push();
        c.move(i & 1 ? w : 0, i & 2 ? h : 0);
        c.scale(i & 1 ? -1 : 1, i & 2 ? -1 : 1);
        Path plate = Path()
                         .moveTo(2, 7)
                         .curveTo(2, 4, 4, 2, 7, 2)
                         .lineTo(size, 2)
                         .lineTo(size * 0.62, size * 0.38)
                         .lineTo(size * 0.38, size * 0.62)
                         .lineTo(2, size)
                         .close();
        c.fill(plate,
               Paint::linear({0, 0}, {size * 0.7, size * 0.7},
                             {{0, colour.lighter(0.75)}, {0.5, colour.lighter(0.1)}, {1, colour.darker(0.4)}}));
        c.stroke(plate, rgb(0x1a0c08), 1.1);
        c.pop();
    }
}

// Here the quality is the index itself, from 0 to 5, unlike the function of the same name in
// Fight.cpp, which counts from 1. The colour for quality 1 there is the second entry here.
Colour metalOf(int quality) {
    constexpr Colour colours[] = {rgb(0x6a5a4c), rgb(0xb9b2a6), rgb(0x4fa845),
                                  rgb(0x3a80d2), rgb(0x9a4cd0), rgb(0xf0902a)};
    return colours[quality];
}

void bed(Canvas& c, const Path& path, Colour colour) {
    Box b = path.bounds();
    // The light sits a little above the middle and its reach goes by the width. For a box of 111
    // it reaches 83.25, while the lower corners are about 85 away, so the darkest tone falls just
    // there.
    c.fill(path, Paint::radial({b.centre().x, b.y + b.h * 0.42}, b.w * 0.75,
                               {{0, colour.lighter(0.28)}, {0.5, colour}, {1, colour.darker(0.7)}}));
    c.innerShadow(path, 8, 2, palette::black.with(0.7));
}

const Family frames(__FILE__, [](Jobs& jobs) {
    jobs.picture(C + "head_q_0", 140, 136, [](Canvas& c) {
        Path box = Path().roundRect(6, 6, 128, 124, 8);
        c.fill(box, rgb(0x1c0c09).with(0.72));
        c.innerShadow(box, 10, 3, palette::black.with(0.8));
        border(c, rgb(0x7a5a3a), 7, 9);
        c.fill(Path().star(70, 66, 22, 9, 4), palette::gold.with(0.22));
    });
    // The highest number of studs depends on the quality: 1 for the first, 3 for the second, 5 for
    // the third and fourth. The bound is inclusive and starts at none, which drops the suffix, so
    // quality 2 gives head_q_2 and head_q_2_1 to head_q_2_3.
    for (int q = 1; q <= 4; q++)
        for (int studs = 0; studs <= (q == 4 || q == 3 ? 5 : q == 2 ? 3 : 1); studs++)
            jobs.picture(C + "head_q_" + std::to_string(q) + (studs ? "_" + std::to_string(studs) : ""), 140,
                         140, [=](Canvas& c) {
                             border(c, metalOf(q), 9, 10);
                             corners(c, q == 1 ? palette::gold : metalOf(q), 22);
                             // Keeps the row centred on 70 for odd and even counts: three studs
                             // stand at 55, 70 and 85, two at 62.5 and 77.5. Dividing by 2.0 keeps
                             // the half step that whole numbers would lose.
                             for (int i = 0; i < studs; i++)
                                 gem(c, 70 + (i - (studs - 1) / 2.0) * 15, 7, 4.6, metalOf(q).lighter(0.25));
                         });
    // The lamp behind the paper on which a hero's portrait lies, in the colour of its quality.
    constexpr Colour lamps[][3] = {{rgb(0xfff0bf), rgb(0xf2c877), rgb(0x8e4a1c)},
                                   {rgb(0xf4f7d0), rgb(0x9fc470), rgb(0x2a6230)},
                                   {rgb(0xeaf6ee), rgb(0x7db6e0), rgb(0x1d4a8c)},
                                   {rgb(0xfbeaf4), rgb(0xc190e2), rgb(0x55268c)},
                                   {rgb(0xfff3bd), rgb(0xf8a436), rgb(0xa4340a)}};
    for (int q = 1; q <= 5; q++)
        jobs.picture(C + "head_b_" + std::to_string(q), 140, 140, [=](Canvas& c) {
            const auto& [light, middle, edge] = lamps[q - 1];
            // Runs from 9 to 131, while the window of the head_q frames runs from 11 to 129, so it
            // reaches 2 under the metal when such a frame lies on it.
            Path field = Path().roundRect(9, 9, 122, 122, 6);
            c.clip(field);
            c.fill(field, Paint::paper(q, 60));
            // The colours stay slightly transparent, so the grain of the paper still shows
            // through.
            c.fill(field,
                   Paint::radial({78, 58}, 112,
                                 {{0, light.with(0.9)}, {0.4, middle.with(0.85)}, {1, edge.with(0.95)}}));
            c.innerShadow(field, 12, 0, palette::darkLacquer.with(0.75));
        });
    jobs.picture(C + "head_shade", 140, 140,
                 [](Canvas& c) { c.fill(Path().roundRect(2, 2, 136, 136, 9), palette::black.with(0.6)); });

    jobs.picture(C + "item_q_0", 119, 119, [](Canvas& c) {
        Path box = Path().roundRect(4, 4, 111, 111, 8);
        bed(c, box, rgb(0x3b1d15));
        c.stroke(box, rgb(0x1a0c08), 1.4);
    });
    for (int q = 1; q <= 5; q++)
        jobs.picture(C + "item_q_" + std::to_string(q), 119, 119, [=](Canvas& c) {
            border(c, metalOf(q), 8, 9);
            corners(c, metalOf(q), 20);
        });
    for (int q = 1; q <= 4; q++)
        jobs.picture(C + "gem_q_" + std::to_string(q), 119, 119, [=](Canvas& c) {
            // A round tray within the square, for treasures lie on velvet.
            bed(c, Path().roundRect(6, 6, 107, 107, 8), metalOf(q).darker(0.62));
            Path tray = Path().circle(59.5, 59.5, 44);
            bed(c, tray, metalOf(q).darker(0.3));
            c.stroke(tray, palette::gold.with(0.8), 1.5);
            // Comes after the beds because its metal, from 2 to 9, hides the edge of the square
            // one, which starts at 6.
            border(c, metalOf(q), 7, 9);
            for (int i = 0; i < 4; i++) gem(c, i & 1 ? 107 : 12, i & 2 ? 107 : 12, 5, metalOf(q).lighter(0.2));
        });
    jobs.picture(C + "item_q_bg", 126, 126, [](Canvas& c) {
        Path box = Path().roundRect(4, 4, 118, 118, 9);
        c.shadow(box, 2, 2);
        kit::woodPanel(c, box, 500, 200);
        kit::goldLine(c, box, 1.5);
        bed(c, Path().roundRect(11, 11, 104, 104, 6), rgb(0x2a120d));
    });

    auto star = [&](const std::string& name, int size, Colour colour) {
        jobs.picture(C + name, size, size, [=](Canvas& c) {
            emblem(c, size / 2.0, size / 2.0, size * 0.97, [=](Canvas& e) { things::star(e, colour); });
        });
    };
    const Colour gold = rgb(0xf7bf3a), red = rgb(0xe8402c);
    // The numbers follow neither size nor colour: star_3 is the red twin of star, star_4 that of
    // star_1, and star_2 is a gold one between them in size.
    star("star", 20, gold), star("star_3", 20, red), star("star_1", 44, gold), star("star_4", 44, red),
        star("star_2", 28, gold);
    jobs.picture(C + "star_bg", 20, 20, [](Canvas& c) {
        // With its point up, a five-pointed star reaches 9.2 above its centre but about 7.4 below,
        // so the centre is set a little under the middle.
        Path five = Path().star(10, 10.6, 9.2, 4.2);
        c.fill(five, rgb(0x140806).with(0.8));
        c.stroke(five, rgb(0x9a7040), 1);
    });

    auto chosen = [&](const char* name, int w, int h, double radius, double inset) {
        jobs.picture(C + name, w, h, [=](Canvas& c) {
            // The inset is the margin left for the glow, whose size below is 0.9 of it: 7.2 for an
            // inset of 8.
            Path line = Path().roundRect(inset, inset, w - 2 * inset, h - 2 * inset, radius);
            // A second outline 3 further in leaves a thin band with an open middle. The floor of 1
            // keeps the inner corners round when the radius is under 3.
            Path band = Path(line).add(Path().roundRect(inset + 3, inset + 3, w - 2 * inset - 6,
                                                        h - 2 * inset - 6, std::max(1.0, radius - 2)));
            c.glow(band, rgb(0xffa92e), inset * 0.9, 2.4);
            c.fill(band, rgb(0xfff0b4));
        });
    };
    chosen("chose_bg_1", 120, 120, 9, 8);
    chosen("chose_bg_2", 53, 55, 7, 7);
    chosen("chose_bg_3", 80, 80, 9, 9);
    jobs.picture(C + "chose_bg_4", 160, 150, [](Canvas& c) {
        // A filled plate, not a band like the three before it, centred with margins of 12 at the
        // sides and 7 above and below.
        Path line = Path().roundRect(12, 7, 136, 136, 12);
        c.glow(line, rgb(0xffa92e), 10, 2.6);
        c.fill(line, rgb(0xffdf8a).with(0.9));
    });

    for (auto& [name, width, height, colour] : {std::tuple{"info_bg_42", 112, 112, rgb(0xc98f3c)},
                                                std::tuple{"info_bg_d_6", 140, 130, rgb(0xd9a850)}}) {
        // Plain copies for the drawing to capture, since structured bindings can't be captured
        // before C++20.
        int w = width, h = height;
        Colour metal = colour;
        jobs.picture(C + name, w, h, [=](Canvas& c) {
            bed(c, Path().roundRect(6, 6, w - 12, h - 12, 7), rgb(0x4a2216));
            border(c, metal, 7, 9);
            corners(c, metal, 20);
        });
    }
});
} // namespace
