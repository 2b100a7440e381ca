/*
 * Draws the parts that interface pictures are put together from: plates, frames, boxes, lettering,
 * buttons and stamps. One group of functions paints straight onto a canvas handed in, and leaves
 * its size and saving to the caller. The other, wordPicture and button, paints nothing at once but
 * hands jobs a function that does so later, which is why those functions hold copies of what they
 * need. Shapes that move, turn, scale or clip a caller's canvas do so between push and pop, so the
 * caller's own coordinates come back unchanged.
 */
#include "art/ui/Look.h"

#include <algorithm>
#include <cmath>

namespace look {
namespace {
// The first three colours run down the face of a plate; line is the thin stroke inside its edge.
struct Shades {
    Colour top, middle, bottom, line;
};

// Each tone has its own case. The empty result at the end is reached only by a value outside the
// enum.
Shades shades(Tone tone) {
    switch (tone) {
    case Tone::Vermilion: return {rgb(0xe2573a), rgb(0xb32a18), rgb(0x74150c), palette::gold};
    case Tone::Lacquer: return {rgb(0x8a3a24), rgb(0x5c2014), rgb(0x32100a), palette::gold};
    case Tone::Gold: return {rgb(0xffeeb4), rgb(0xf0bd55), rgb(0xb87528), rgb(0x8a4a1a)};
    case Tone::Paper: return {rgb(0xfaf0d6), rgb(0xe9d6ab), rgb(0xc8a871), rgb(0x9a6a34)};
    case Tone::Wood: return {rgb(0x6a3422), rgb(0x4a2015), rgb(0x2c110b), rgb(0xa8783c)};
    case Tone::Jade: return {rgb(0x6fb386), rgb(0x33704e), rgb(0x173d2a), palette::gold};
    case Tone::Indigo: return {rgb(0x5f86b8), rgb(0x2c4c7c), rgb(0x152842), palette::gold};
    case Tone::Bronze: return {rgb(0xd9a860), rgb(0x94642c), rgb(0x553312), palette::brightGold};
    }
    return {};
}
} // namespace

// Two notched shapes lie one in the other. The face is 2 pixels smaller than the edge on all four
// sides, and that strip is the metal rim. The edge stops 4 pixels above the bottom of the box but
// only 1 below its top, which leaves the shadow room to fall.
void plate(Canvas& c, const Box& b, Tone tone, double notch) {
    Shades s = shades(tone);
    Path edge = Path().notched(b.x + 2, b.y + 1, b.w - 4, b.h - 5, notch);
    c.shadow(edge, 2.5, 2.5, palette::black.with(0.65));
    c.fill(edge, Paint::metal(b.y, b.bottom(),
                              tone == Tone::Gold || tone == Tone::Paper ? rgb(0xa0662a) : palette::gold));
    Path face = Path().notched(b.x + 4, b.y + 3, b.w - 8, b.h - 9, notch);
    c.fill(face, Paint::linear({0, b.y}, {0, b.bottom()}, {{0.04, s.top}, {0.45, s.middle}, {0.95, s.bottom}}));
    // The sheen is a plain rectangle, so without the clip it would spill over the bitten corners.
    c.push();
    c.clip(face);
    // Lacquer mirrors the sky in its upper half.
    c.fill(Path().rect(b.x, b.y, b.w, b.h * 0.44),
           Paint::vertical(b.y, b.y + b.h * 0.44, palette::white.with(0.26), palette::white.with(0.05)));
    c.pop();
    c.innerShadow(face, 3, 1, palette::black.with(0.45));
    // The inner line moves inwards with the height of the plate, up to 9 pixels: a plate 33 high
    // gets 4.95, and from 60 upwards the distance stays at 9.
    double in = std::min(9.0, b.h * 0.15);
    c.stroke(Path().notched(b.x + in, b.y + in - 1, b.w - 2 * in, b.h - 2 * in - 1, notch * 0.8),
             s.line.with(0.62), 1.1);
}

// The light is a round gradient of radius 1, stretched by the scale into an ellipse that suits the
// path. Its centre lies a little above the middle, at 0.46 of the height. The square from -2 to 2
// reaches past the bounds on every side, and the clip cuts it back to the path.
void litSilk(Canvas& c, const Path& path) {
    Box b = path.bounds();
    c.fill(path, Paint::silk(b.x, b.y));
    c.push();
    c.clip(path);
    c.move(b.centre().x, b.y + b.h * 0.46);
    c.scale(b.w * 0.62, b.h * 0.66);
    c.fill(Path().rect(-2, -2, 4, 4), Paint::radial({0, 0}, 1,
                                                    {{0, rgb(0x97562a).with(0.66)},
                                                     {0.55, rgb(0x552818).with(0.52)},
                                                     {1, rgb(0x140808).with(0.72)}}));
    c.pop();
    c.innerShadow(path, 12, 3, palette::black.with(0.75));
}

// The shape is drawn for a top left corner, with x, y as its tip. A right or down of -1 mirrors
// it, so one outline serves four corners.
void fitting(Canvas& c, double x, double y, double size, double right, double down) {
    c.push();
    c.move(x, y);
    c.scale(right, down);
    double s = size;
    Path plate = Path()
                     .moveTo(0, 5)
                     .curveTo(0, 2, 2, 0, 5, 0)
                     .lineTo(s, 0)
                     .curveTo(s * 0.97, s * 0.16, s * 0.84, s * 0.26, s * 0.66, s * 0.26)
                     .curveTo(s * 0.56, s * 0.5, s * 0.5, s * 0.56, s * 0.26, s * 0.66)
                     .curveTo(s * 0.26, s * 0.84, s * 0.16, s * 0.97, 0, s)
                     .close();
    c.shadow(plate, 2, 1.5, palette::black.with(0.7));
    c.fill(plate, Paint::linear(
                      {0, 0}, {s * 0.7, s * 0.7},
                      {{0, rgb(0xfbe3a2)}, {0.3, rgb(0xc98f3c)}, {0.62, rgb(0x7d4f1d)}, {1, rgb(0xd9a850)}}));
    c.stroke(plate, rgb(0x3a1c0a), 1);
    // A cloud curl chased into the metal.
    std::vector<Point> curl;
    // The curl winds a little more than once, from 0.6 to 7.8 radians, while its radius shrinks
    // from 0.17 to 0.05 of the size. At size 34 that is from about 5.8 to 1.7 pixels.
    for (int i = 0; i <= 12; i++) {
        double t = i / 12.0, a = 0.6 + t * 7.2, r = s * (0.17 - 0.12 * t);
        curl.push_back({s * 0.27 + r * std::cos(a), s * 0.27 + r * std::sin(a)});
    }
    c.fill(Path().brush(curl, {0.6, s * 0.05, s * 0.045, 0.8}), rgb(0x3a1c0a).with(0.85));
    c.fill(Path().circle(s * 0.74, s * 0.12, s * 0.045).circle(s * 0.12, s * 0.74, s * 0.045),
           rgb(0x3a1c0a).with(0.85));
    c.pop();
}

void frame(Canvas& c, const Box& b, double t, double corner) {
    Path outer = Path().roundRect(b.x, b.y, b.w, b.h, 9),
         inner = Path().roundRect(b.x + t, b.y + t, b.w - 2 * t, b.h - 2 * t, 4);
    // The inner outline joins the outer in one path, so the paint and relief below work on the
    // ring of wood and leave the middle open.
    Path wood = Path(outer).add(inner);
    c.fill(wood, Paint::wood(b.x, b.y));
    c.fill(wood, Paint::vertical(b.y, b.bottom(), Colour{1, 0.62, 0.4, 0.2}, Colour{0.05, 0, 0, 0.35}));
    c.relief(wood, 2, 0.55);
    kit::goldLine(c, Path().roundRect(b.x + 1.5, b.y + 1.5, b.w - 3, b.h - 3, 8), 1.8);
    kit::goldLine(c, inner, 1.6);
    // A corner of zero or less gives a frame without fittings. Otherwise they come last, as they
    // have to cover the gold lines.
    if (corner <= 0) return;
    fitting(c, b.x, b.y, corner, 1, 1);
    fitting(c, b.right(), b.y, corner, -1, 1);
    fitting(c, b.x, b.bottom(), corner, 1, -1);
    fitting(c, b.right(), b.bottom(), corner, -1, -1);
}

// Takes its size from the canvas, so it is meant to have a picture to itself. The pale line one
// pixel lower goes on before the gold one, which leaves just its lower edge showing as a lit lip.
void well(Canvas& c, Colour fill, double line) {
    Path box = Path().roundRect(2, 2, c.width() - 4.0, c.height() - 4.0, 8);
    c.fill(box, fill);
    c.innerShadow(box, 6, 2, palette::black.with(0.7));
    c.stroke(box.moved(0, 1), Colour{1, 0.8, 0.55, 0.18}, 1);
    c.stroke(box, palette::gold.mix(palette::darkGold, 0.4).with(line), 1.4);
}

void raised(Canvas& c, Colour fill, double line) {
    // The box ends 3.5 pixels above the bottom of the canvas, so the shadow beneath it isn't cut
    // off.
    Path box = Path().roundRect(2, 1.5, c.width() - 4.0, c.height() - 5.0, 8);
    c.shadow(box, 2, 2, palette::black.with(0.6));
    c.fill(box, fill);
    c.relief(box, 2, 0.4);
    c.stroke(box, palette::gold.mix(palette::darkGold, 0.35).with(line), 1.3);
}

// Adds 0.42 of the size for rim and glow, both sides together, and 4 pixels more. Letters 100 wide
// at size 34 give 114.28, rounded up to 115, so 119.
int wordWidth(const std::string& text, double size) {
    return int(std::ceil(Path::text(text, size).bounds().w + size * 0.42)) + 4;
}

// The point x, y is the middle of the word. A glow colour with no opacity skips the glow.
void word(Canvas& c, const Word& w, double x, double y) {
    Path letters = Path::text(w.text, w.size).moved(x, y);
    if (w.glow.a > 0) c.glow(letters, w.glow, w.size * 0.2, 1.4);
    // This wider rim sits slightly lower than the letters, by 1.2 pixels at size 34, and so the
    // dark edge looks heavier below. The text then covers its middle.
    c.stroke(letters.moved(0, w.size * 0.035), w.rim, w.size * 0.2);
    c.text(w.text, x, y,
           {.size = w.size,
            .fill = Paint::linear({0, y - w.size * 0.5}, {0, y + w.size * 0.5},
                                  {{0.05, w.top.lighter(0.3)}, {0.5, w.top}, {0.9, w.bottom}}),
            .rim = w.rim,
            .rimWidth = w.size * 0.13});
}

void wordPicture(Jobs& jobs, const std::string& path, const Word& w, int height) {
    // The width follows the letters, which are measured when the picture is drawn.
    std::string name = path + ".png";
    jobs.files(
        {name},
        [=](const std::string& folder) {
            Canvas c(wordWidth(w.text, w.size), height);
            word(c, w, c.width() / 2.0, height / 2.0);
            c.save(folder + name);
        },
        w.text + std::to_string(w.size) + std::to_string(height));
}

// Every letter in states becomes a picture of its own, and draw runs afresh for each, so it must
// give the same result every time. A letter other than s or d counts as normal.
void button(Jobs& jobs, const std::string& path, int width, int height, std::function<void(Canvas&)> draw,
            const std::string& states, bool shrinks) {
    for (char state : states) {
        const char* ending = state == 's' ? "_selected" : state == 'd' ? "_disabled" : "_normal";
        jobs.picture(path + ending, width, height, [=](Canvas& c) {
            // The button is finished on a canvas of its own first, so that dimming, greying and
            // shrinking act on it as a whole.
            Canvas up(width, height);
            draw(up);
            if (state == 's') up.brighten(0.78);
            if (state == 'd') up.grey(0.95), up.brighten(0.72);
            // A shrunken button stays centred: at a width of 100 it is 94 wide and starts 3 pixels
            // in.
            double scale = shrinks && state == 's' ? 0.94 : 1;
            c.draw(up, width * (1 - scale) / 2, height * (1 - scale) / 2, scale);
        });
    }
}

void emblem(Canvas& c, double x, double y, double size, const std::function<void(Canvas&)>& draw, double turn) {
    c.push();
    // The order matters: the turn and the scale have to happen round x, y, so the move comes
    // first. Line widths inside draw scale too.
    c.move(x, y);
    c.turn(turn);
    c.scale(size / 100, size / 100);
    draw(c);
    c.pop();
}
void stampWord(Canvas& c, const std::string& text, Colour colour, double turn) {
    // A seal pressed aslant, its ink uneven.
    double w = c.width(), h = c.height();
    // The stamp gets its own canvas because the wear below changes every pixel it finds, and must
    // not touch what c already holds.
    Canvas ink(c.width(), c.height());
    ink.move(w / 2, h / 2);
    ink.turn(turn);
    // text.size() counts bytes, and these Chinese characters take three each in UTF-8, hence the
    // division. On a picture of 90 by 70, two characters get size 31 and three get about 20.7; the
    // height would allow 31.5.
    double size = std::min(h * 0.45, (w - 28) / (double(text.size()) / 3)); // room for the rim, turned
    Path letters = Path::text(text, size);
    Box b = letters.bounds();
    Path edge = Path().roundRect(-b.w / 2 - 8, -size * 0.66, b.w + 16, size * 1.32, 7);
    ink.fill(edge, rgb(0xfff2d8).with(0.85));
    ink.stroke(edge, colour, 4);
    ink.stroke(Path().roundRect(-b.w / 2 - 4, -size * 0.66 + 4, b.w + 8, size * 1.32 - 8, 4), colour, 1.2);
    // The letters are shifted by the middle of their measured bounds, as the origin is now the
    // centre of the stamp.
    ink.fill(letters.moved(-(b.x + b.w / 2), 0), colour);
    // Where the noise is above 0.45 the ink keeps 55 percent of its opacity. Dividing the
    // coordinates by 3 makes the worn spots patches, not single pixels.
    ink.shade([&](int x, int y, Colour old) {
        double wear = noise(x / 3.0, y / 3.0, 5, 3);
        return old.with(old.a * (wear > 0.45 ? 0.55 : 1));
    });
    c.draw(ink, 0, 0);
}

} // namespace look
