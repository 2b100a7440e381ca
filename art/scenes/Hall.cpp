/*
 * Paints a room in perspective on one canvas, from back to front: ceiling, side walls, back wall,
 * floor, carpet, sign, columns with their lamps and banners, and last the curtains, so later
 * shapes cover the edges of earlier ones. Inside drawHall a small helper, at(), places the
 * receding parts, while lattice() paints flat windows on the back wall. The Hall passed in sets
 * cloth, texts, carpet and picture; nothing is kept between calls.
 */
#include "art/scenes/Hall.h"
#include "art/Kit.h"
#include "art/Random.h"
#include "art/scenes/House.h"
#include "art/scenes/Land.h"
#include "art/scenes/Props.h"

#include <algorithm>
#include <cmath>

namespace {
const Colour Ink = rgb(0x140a08), Gold = rgb(0xe2b659);
// The back wall measures 640 by 352 and the eye sits at its middle in x, 392 + 320 = 712. The
// picture, the windows and the carpet use plain numbers that fit these values, so they have to
// move along with them.
constexpr double EyeX = 712, EyeY = 392, Left = 392, Right = 1032, Top = 196, Foot = 548;

void lattice(Canvas& c, double x, double y, double w, double h) {
    Path pane = Path().rect(x, y, w, h);
    c.fill(pane, Paint::radial({x + w / 2, y + h * 0.55}, std::max(w, h) * 0.8,
                               {{0, rgb(0xffeab0)}, {0.5, rgb(0xf0b060)}, {1, rgb(0xb0602a)}}));
    // Four upright and six level bars make 5 by 7 panes; the frame is stroked after them to cover
    // their ends.
    for (int i = 1; i < 5; i++)
        c.stroke(Path().moveTo(x + w * i / 5, y).lineTo(x + w * i / 5, y + h), rgb(0x4a1c10), 2.4);
    for (int i = 1; i < 7; i++)
        c.stroke(Path().moveTo(x, y + h * i / 7).lineTo(x + w, y + h * i / 7), rgb(0x4a1c10), i == 5 ? 5 : 2.4);
    c.stroke(pane, rgb(0x2c100a), 5);
    c.stroke(pane, Gold.with(0.5), 1.2);
}
} // namespace

void drawHall(Canvas& c, const Hall& hall) {
    const double w = c.width(), h = c.height();
    // Everything runs towards one point behind the back wall; t: 0 at the wall, 1 at the frame of the picture.
    auto at = [&](double x, double y, double t) {
        // The distance from the eye is multiplied by 1 + 1.35 t. Left at t = 1 gives 392 - 320 *
        // 1.35 = -40, just past the edge of the picture.
        return Point{x + (x - EyeX) * t * 1.35, y + (y - EyeY) * t * 1.35};
    };

    c.fill(c.whole(), rgb(0x1e0e0a));
    // Going on to t = 1.6 puts the near corners at x = -299.2 and y = -227.4 on the left, so no
    // front edge shows.
    Path ceiling =
        Path().polygon({at(Left, Top, 0), at(Right, Top, 0), at(Right, Top, 1.6), at(Left, Top, 1.6)});
    c.fill(ceiling, Paint::vertical(0, Top, rgb(0x1a0c0a), rgb(0x5a2c1a)));
    for (int i = 0; i <= 9; i++) {
        double x = Left + (Right - Left) * i / 9;
        Point a = at(x, Top, 0), b = at(x, Top, 1.6);
        c.stroke(Path().moveTo(a.x, a.y).lineTo(b.x, b.y), rgb(0x2a6058).with(0.55), 5);
    }
    // The step grows with t, so the beams stand at about 0.05, 0.22, 0.42, 0.67, 0.96 and 1.32,
    // and a nearer beam is painted over the ones behind it.
    for (double t = 0.05; t < 1.4; t += 0.16 + t * 0.2) {
        Point a = at(Left, Top, t), b = at(Right, Top, t);
        c.fill(Path().rect(a.x, a.y - 9 - 16 * t, b.x - a.x, 10 + 16 * t),
               Paint::vertical(a.y - 9 - 16 * t, a.y, rgb(0x6a2c1c), rgb(0x2c100a)));
        c.stroke(Path().moveTo(a.x, a.y).lineTo(b.x, b.y), Gold.with(0.55), 1.5 + t);
    }
    for (double side : {-1.0, 1.0}) {
        double x = side < 0 ? Left : Right;
        Path wall = Path().polygon({at(x, Top, 0), at(x, Top, 1.6), at(x, Foot, 1.6), at(x, Foot, 0)});
        c.fill(wall, Paint::linear({x, 0}, {x + side * 420, 0}, {{0, rgb(0x6a3420)}, {1, rgb(0x1e0c08)}}));
        // Windows on the side walls, foreshortened.
        for (double t = 0.06; t < 1.1; t += 0.2 + t * 0.1) {
            // u is the near side of the pane. It grows more slowly than the loop's step, which
            // leaves wall between the panes: the first runs from 0.06 to 0.173, the next starts at
            // 0.266.
            double u = t + 0.11 + t * 0.05;
            Path pane = Path().polygon(
                {at(x, Top + 60, t), at(x, Top + 60, u), at(x, Foot - 90, u), at(x, Foot - 90, t)});
            c.fill(pane, Paint::vertical(at(x, Top, t).y, at(x, Foot, t).y, rgb(0xf0b868), rgb(0xb8642c)));
            c.stroke(pane, rgb(0x2c100a), 4);
            for (double k : {0.3, 0.55, 0.8}) {
                double y = Top + 60 + (Foot - Top - 150) * k;
                Point a = at(x, y, t), b = at(x, y, u);
                c.stroke(Path().moveTo(a.x, a.y).lineTo(b.x, b.y), rgb(0x4a1c10), 2.4);
            }
            Point m = at(x, Top + 60, (t + u) / 2), n = at(x, Foot - 90, (t + u) / 2);
            c.stroke(Path().moveTo(m.x, m.y).lineTo(n.x, n.y), rgb(0x4a1c10), 2.4);
        }
    }
    c.fill(Path().rect(Left, Top, Right - Left, Foot - Top),
           Paint::vertical(Top, Foot, rgb(0x4a1e12), rgb(0x7a3c20)));
    // An empty std::function tests false. The picture gets its own canvas, so it draws from 0, 0
    // and cannot spill over the wall; placed at 502 it is centred on the eye, 502 + 210 = 712.
    if (hall.picture) {
        Canvas wall(420, 220);
        hall.picture(wall);
        c.draw(wall, 502, 266);
        Path edge = Path().rect(502, 266, 420, 220);
        c.stroke(edge, rgb(0x3a160c), 12);
        c.stroke(edge, Gold, 3);
        lattice(c, 408, 280, 74, 200), lattice(c, 942, 280, 74, 200);
    } else
        for (int i = 0; i < 5; i++) lattice(c, 410 + i * 124.0, 272, 106, 214);
    c.fill(Path().rect(Left, Top, Right - Left, 34),
           Paint::vertical(Top, Top + 34, rgb(0x1c3c38), rgb(0x2f6a5c)));
    for (int i = 0; i < 32; i++) c.fill(Path().rect(Left + 4 + i * 20.0, Top + 18, 12, 10), Gold.with(0.75));

    // The floor: boards, a carpet, and the light of the windows on the polish.
    Path floor =
        Path().polygon({at(Left, Foot, 0), at(Right, Foot, 0), at(Right, Foot, 2.6), at(Left, Foot, 2.6)});
    c.fill(floor,
           Paint::linear({0, Foot}, {0, h}, {{0, rgb(0x9a5a30)}, {0.35, rgb(0x5a2c18)}, {1, rgb(0x1e0c08)}}));
    for (int i = 0; i <= 22; i++) {
        double x = Left - 120 + (Right - Left + 240) * i / 22;
        Point a = at(x, Foot, 0), b = at(x, Foot, 2.6);
        c.stroke(Path().moveTo(a.x, a.y).lineTo(b.x, b.y), Ink.with(0.4), 1.6);
    }
    // The pools of light start from the middles of five windows and are pushed outwards by a fifth
    // of their distance from the eye: the first goes from 464 to 414.4, the middle one at 712
    // stays.
    for (int i = 0; i < 5; i++)
        land::haze(c, 464 + i * 124.0 + (464 + i * 124.0 - EyeX) * 0.2, Foot + 46, 62, 60,
                   rgb(0xffc070).with(0.34));
    if (hall.carpet) {
        Path carpet =
                 Path().polygon({at(640, Foot, 0), at(784, Foot, 0), at(784, Foot, 2.6), at(640, Foot, 2.6)}),
             border =
                 Path().polygon({at(650, Foot, 0), at(774, Foot, 0), at(774, Foot, 2.6), at(650, Foot, 2.6)});
        c.fill(carpet, Paint::linear({0, Foot}, {0, h},
                                     {{0, hall.cloth.lighter(0.15)},
                                      {0.5, hall.cloth.darker(0.2)},
                                      {1, hall.cloth.darker(0.65)}}));
        c.stroke(carpet, Gold.with(0.7), 3);
        c.stroke(border, Gold.with(0.5), 1.3);
    }
    if (!hall.sign.empty()) {
        // The letters are made first because their width sets the board: a text 200 wide gets a
        // board of 2 * (100 + 24) = 248.
        Path letters = Path::text(hall.sign, 34).moved(EyeX, Top + 34);
        double half = letters.bounds().w / 2 + 24;
        Path board = Path().rect(EyeX - half, Top + 8, half * 2, 54);
        c.shadow(board, 6, 4);
        c.fill(board, Paint::vertical(Top + 8, Top + 62, rgb(0x24466a), rgb(0x12243c)));
        kit::goldLine(c, board, 4);
        c.fill(letters, rgb(0xffe29a));
    }
    // Columns stand in two rows and grow towards the viewer; lamps and banners hang between them.
    for (double t : {0.08, 0.36, 0.78}) {
        for (double side : {-1.0, 1.0}) {
            double x = side < 0 ? Left + 22 : Right - 22;
            Point a = at(x, Top, t), b = at(x, Foot, t);
            double size = 30 + 40 * t;
            land::haze(c, b.x, b.y, size * 1.3, size * 0.3, Ink.with(0.6));
            props::column(c, b.x, a.y - 12, b.y, size, rgb(0xa8301c).darker(0.12 * t));
            // side is -1 on the left, so subtracting it moves the lamp towards the middle. The
            // banner adds it and hangs on the outer side.
            props::lantern(c, b.x - side * size * 1.6, at(x, Top + 70, t).y, 15 + 16 * t);
            // The far pair at 0.08 stays bare, so a banner text hangs four times.
            if (!hall.banner.empty() && t > 0.2) {
                double bx = b.x + side * size * 1.1, top = at(x, Top + 24, t).y, tall = 170 + 150 * t,
                       wide = 56 + 40 * t;
                Path cloth = Path().polygon({{bx - wide / 2, top},
                                             {bx + wide / 2, top},
                                             {bx + wide / 2, top + tall},
                                             {bx, top + tall + wide * 0.4},
                                             {bx - wide / 2, top + tall}});
                c.fill(cloth, Paint::linear({bx - wide / 2, 0}, {bx + wide / 2, 0},
                                            {{0, hall.cloth.darker(0.3)},
                                             {0.4, hall.cloth.lighter(0.12)},
                                             {0.7, hall.cloth},
                                             {1, hall.cloth.darker(0.45)}}));
                c.stroke(cloth, Gold, 2.4);
                c.fill(Path::textDown(hall.banner, wide * 0.66).moved(bx, top + tall * 0.46), rgb(0xffeab4));
            }
        }
    }
    props::curtain(c, -10, -10, 190, h + 20, hall.cloth.darker(0.25));
    // The negative width mirrors the left curtain, which reaches from -10 to 180. Both come after
    // the columns to cover the outer parts of the room.
    props::curtain(c, w + 10, -10, -190, h + 20, hall.cloth.darker(0.25));
    land::finish(c, {EyeX, EyeY}, rgb(0xffc070), 0.2, 0.5);
}
