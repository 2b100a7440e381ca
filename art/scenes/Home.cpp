/*
 * Paints the surroundings of the home town as two pictures, the land and the sky, and hands both
 * drawing functions to the job list. drawLand works from far to near, so later shapes cover
 * earlier ones. Shore, FarBank and Ways serve twice, for painting and for deciding where things
 * may stand, which keeps the two in step. Randomness comes from fixed seeds, so the same code
 * places the same cottages, trees and people again.
 */
#include "art/Art.h"
#include "art/scenes/House.h"
#include "art/scenes/Land.h"
#include "art/scenes/Props.h"
#include "art/scenes/Town.h"

#include <algorithm>
#include <array>
#include <cmath>

// The ground and the sky of the home town, on a warm evening.
namespace {
const land::Hour& hour = land::evening;
// inside() joins the last point to the first, so none is repeated. It takes straight edges where
// meadow() draws a spline, so the tested and the painted bank can differ a little.
const std::vector<Point> Shore{{250, 200},  {310, 186},  {420, 182},  {540, 196},  {640, 204},  {760, 190},
                               {900, 182},  {1040, 176}, {1180, 184}, {1300, 180}, {1390, 196}, {1424, 226},
                               {1470, 252}, {1530, 258}, {1600, 262}, {1672, 280}, {1692, 312}, {1650, 346},
                               {1656, 392}, {1702, 436}, {1716, 500}, {1694, 566}, {1728, 660}, {44, 660},
                               {92, 580},   {80, 512},   {108, 450},  {150, 392},  {176, 330},  {206, 270}};
const std::vector<Point> FarBank{{2060, 214}, {1990, 236}, {1930, 286}, {1880, 348}, {1872, 420},
                                 {1908, 500}, {1896, 580}, {1920, 660}, {2060, 660}};

struct Way {
    std::vector<Point> points;
    double width;
};
// Ways meet by sharing exact points: {716, 560} lies in three of them, {852, 346} in two, so a
// junction has to be moved in each. The fifth way and the last one end at the two sides of the
// bridge.
const std::vector<Way> Ways{
    {{{700, 660}, {716, 560}, {712, 518}}, 26},
    {{{716, 560}, {840, 540}, {900, 470}, {880, 400}, {852, 346}}, 20},
    {{{852, 346}, {930, 300}, {1010, 270}, {1046, 218}}, 13},
    {{{884, 430}, {980, 456}, {1050, 440}, {1160, 420}, {1240, 390}, {1290, 350}}, 17},
    {{{900, 480}, {1060, 530}, {1200, 530}, {1266, 502}, {1400, 510}, {1540, 480}, {1640, 470}, {1700, 462}},
     19},
    {{{1540, 480}, {1520, 420}, {1560, 360}, {1590, 304}}, 14},
    {{{716, 560}, {560, 540}, {400, 500}, {290, 490}, {220, 466}}, 19},
    {{{430, 506}, {450, 440}, {484, 376}}, 16},
    {{{484, 376}, {400, 330}, {380, 280}, {402, 240}}, 12},
    {{{1290, 350}, {1400, 330}, {1480, 330}, {1560, 350}}, 13},
    {{{1880, 462}, {1960, 440}, {2060, 430}}, 16}};

// Casts a ray to the right and flips the result at each edge it crosses. On FarBank at y = 460 the
// crossings lie at x = 1890 and 2060: a point at 1900 has one to its right and is in, a point at
// 1880 has two and is out. Level edges fail the first test, so there is no division by zero. An
// empty outline gives false.
bool inside(const std::vector<Point>& edge, double x, double y) {
    bool in = false;
    for (size_t i = 0, k = edge.size() - 1; i < edge.size(); k = i++)
        if ((edge[i].y > y) != (edge[k].y > y) &&
            x < (edge[k].x - edge[i].x) * (y - edge[i].y) / (edge[k].y - edge[i].y) + edge[i].x)
            in = !in;
    return in;
}

// Gives the distance to the nearest way, below zero on the way itself. Heights count 1.6 times, as
// the ground is seen at a slant. With a width of 20, a spot 30 beside a point of the line gives 30
// - 12 = 18, one 30 below it 48 - 12 = 36.
double toWay(double x, double y) {
    // Built at the first call and kept, since the placing loops in drawLand ask well over a
    // thousand times.
    static const auto lines = [] {
        std::vector<std::pair<std::vector<Point>, double>> all;
        for (const Way& way : Ways) all.push_back({smooth(way.points, 12), way.width});
        return all;
    }();
    double nearest = 1e9;
    for (auto& [line, width] : lines)
        for (Point p : line) nearest = std::min(nearest, std::hypot(p.x - x, (p.y - y) * 1.6) - width * 0.6);
    return nearest;
}

// Nothing may stand before a house of the town: those are laid over this picture.
bool hidden(double x, double y, double w, double h) {
    for (const Plot& p : Plots) {
        // Plots count y upwards from the bottom edge. The box asked about stands on y and is h
        // high. With a house foot at 400, a box 50 high clashes at y = 420, but not at 360, where
        // it stands behind the house, nor at 460, where its top is down at 410.
        double foot = TownHeight - p.y;
        if (std::string(p.key) != "ore" && y > foot - 30 && y - h < foot + 6 &&
            std::fabs(x - p.x) < (w + p.width) / 2 + 2)
            return true;
    }
    return false;
}

void cottage(Canvas& c, double x, double y, double s, uint64_t seed) {
    // Tiles, facing and width come from the one seed in this order; a further draw between them
    // would change the cottages.
    Random random(seed);
    Colour tiles = std::vector<Colour>{rgb(0x5a5248), rgb(0x4a5450), rgb(0x6a5a44),
                                       rgb(0x3f4f54)}[size_t(random.integer(0, 3))];
    House h(c, x, y, s, random.unit() < 0.7 ? 18 : -18);
    double w = random.range(42, 60);
    h.walls(0, w, 30, 17, {.bays = 3, .lit = 0.75, .plaster = rgb(0x9a7a54), .column = rgb(0x6a3a28)});
    h.roof(17, w, 30, 16, {.tiles = tiles, .ridge = 0.9, .gable = 0.3, .sweep = 0.12});
}

void bridge(Canvas& c, double x1, double x2, double y) {
    double w = x2 - x1, top = y - 30, mid = (x1 + x2) / 2;
    Colour stone = rgb(0xb8a684);
    Path deck =
        Path().moveTo(x1, y).curveTo(x1 + w * 0.25, top - 8, x2 - w * 0.25, top - 8, x2, y).lineTo(x2, y + 16);
    // The outline comes back along the underside from right to left, so the arches must go in this
    // order or it would cross itself. For a length of 190 they are 45.6 wide and 57 apart, which
    // leaves piers of 11.4.
    for (double k : {0.3, 0.0, -0.3}) {
        double ax = mid + k * w, r = w * 0.12, rise = k == 0 ? 36 : 25;
        deck.lineTo(ax + r, y + 16).curveTo(ax + r, y + 16 - rise, ax - r, y + 16 - rise, ax - r, y + 16);
    }
    deck.lineTo(x1, y + 16).close();
    c.fill(Path().ellipse(mid, y + 18, w * 0.5, 9), hour.ink.with(0.4));
    c.fill(deck, Paint::vertical(top, y + 14, stone.lighter(0.3), stone.darker(0.42)));
    c.stroke(deck, hour.ink.with(0.7), 1.2);
    for (int i = 0; i <= 12; i++) {
        // The handles of the deck's curve lie 38 above its ends, so it rises by 38 * 3t(1 - t),
        // which equals 28.5 * 4t(1 - t). The 0.97 sets the posts slightly lower, into the stone.
        // The 28.5 has to follow the handles.
        double t = i / 12.0, px = x1 + w * t, py = y - 28.5 * 4 * t * (1 - t) * 0.97;
        c.fill(Path().rect(px - 1.6, py - 9, 3.2, 10), stone.lighter(0.2));
        c.stroke(Path().rect(px - 1.6, py - 9, 3.2, 10), hour.ink.with(0.5), 0.7);
    }
    c.stroke(Path().moveTo(x1, y - 6).curveTo(x1 + w * 0.25, top - 14, x2 - w * 0.25, top - 14, x2, y - 6),
             stone.lighter(0.25), 2.4);
}

void waters(Canvas& c) {
    // Two waters that shine where they meet the sky and darken towards the viewer.
    auto flow = [&](double left, double right, double top) {
        c.fill(Path().rect(left, top, right - left, 660 - top), Paint::linear({0, top}, {0, 640},
                                                                              {{0, rgb(0xffdf9c).with(0)},
                                                                               {0.05, rgb(0xffdf9c).with(0.95)},
                                                                               {0.25, rgb(0xd8b880)},
                                                                               {0.55, rgb(0x6a9490)},
                                                                               {1, rgb(0x1f4a58)}}));
        Random random{uint64_t(top)};
        for (int i = 0; i < int((right - left) * 1.6); i++) {
            double t = std::pow(random.unit(), 0.8), y = top + 12 + t * (640 - top),
                   x = random.range(left, right), w = (6 + 26 * t) * random.range(0.5, 1.3);
            Colour line = random.unit() < 0.62 ? rgb(0xffedb8).with(0.5 - 0.25 * t) : rgb(0x123a48).with(0.32);
            c.fill(Path().brush({{x - w, y}, {x - w * 0.3, y - 1 - t}, {x + w * 0.3, y + t}, {x + w, y}},
                                {0, 0.8 + 1.2 * t, 0.6 + t, 0}),
                   line);
        }
    };
    flow(-4, 560, 186);
    Canvas lake(TownWidth, TownHeight);
    // flow() holds c by reference, so the swap makes it paint the second water on a layer of its
    // own. The fade then touches that water and not the mountains already on c. Swapping back must
    // come before the layer is drawn onto c. The alpha goes from 0 at x = 1240 through a half at
    // 1345 to full at 1450, which hides the straight left edge at 1230.
    std::swap(c, lake);
    flow(1230, 2052, 108);
    std::swap(c, lake);
    // It comes out of the mist behind the hills.
    lake.shade(
        [](int x, int, Colour old) { return old.with(old.a * std::clamp((x - 1240) / 210.0, 0.0, 1.0)); });
    c.draw(lake, 0, 0);
}

void meadow(Canvas& c, const std::vector<Point>& edge) {
    Path land;
    land.spline(edge, true);
    // The bank: a wet foot with a line of foam.
    c.stroke(land.moved(0, 5), rgb(0xfff0c4).with(0.35), 7);
    c.fill(land.moved(0, 5), rgb(0x4a3a26));
    c.stroke(land.moved(0, 4), rgb(0x2a2018), 2);
    // Without the matching pop() the clip would go on cutting whatever is painted after the
    // meadow.
    c.push();
    c.clip(land);
    Colour far = rgb(0xc8b466), near = rgb(0x2f5540), middle = rgb(0x7f9452);
    land::soft(c, {0, 160, double(TownWidth), 480}, 2, [&](double x, double y) {
        // t goes from 0 at y = 170 to 1 at 640. The patches grow with it, as s goes from 0.45 to
        // 1.45, and are wider than high, so the grass seems to lie flat.
        double t = std::clamp((y - 170) / 470, 0.0, 1.0), s = 0.45 + t;
        double patch = noise(x / (130 * s), y / (34 * s), 5, 4), fine = noise(x / (20 * s), y / (6 * s), 8, 2);
        Colour base = t < 0.4 ? far.mix(middle, t / 0.4) : middle.mix(near, (t - 0.4) / 0.6);
        base = patch > 0 ? base.mix(rgb(0xd8c878), patch * 0.55) : base.mix(rgb(0x1f4a40), -patch * 0.6);
        return base.lighter(std::max(0.0, fine) * 0.1).darker(std::max(0.0, -fine) * 0.12);
    });
    c.pop();
    c.stroke(land, rgb(0xe8d890).with(0.5), 1.4);
}

// A gentle rise with a lit crest, to give the meadow depth.
void rise(Canvas& c, double x, double y, double w, double h) {
    // Handles at 1.3 h bring the crest to 0.75 * 1.3 = 0.975 h, just under the top of the
    // gradient. The colour fades out downwards, so the foot shows no edge.
    Path hill = Path()
                    .moveTo(x - w / 2, y)
                    .curveTo(x - w * 0.25, y - h * 1.3, x + w * 0.2, y - h * 1.3, x + w / 2, y)
                    .curveTo(x + w * 0.2, y + h * 0.2, x - w * 0.2, y + h * 0.2, x - w / 2, y)
                    .close();
    double t = std::clamp((y - 170) / 470, 0.0, 1.0);
    Colour green = rgb(0xb0ac62).mix(rgb(0x3f6a48), t);
    c.fill(hill, Paint::vertical(y - h, y + h * 0.1, green.lighter(0.18), green.darker(0.12).with(0)));
    c.stroke(Path()
                 .moveTo(x - w * 0.42, y - h * 0.38)
                 .curveTo(x - w * 0.22, y - h * 1.2, x + w * 0.18, y - h * 1.2, x + w * 0.42, y - h * 0.36),
             rgb(0xf4e2a0).with(0.4), 1.2);
}

void paddies(Canvas& c, double x, double y, double w, double h, int steps) {
    // Rice terraces: water in steps, each with its bank.
    for (int i = 0; i < steps; i++) {
        // Back to front, so a nearer field covers the edge of the one behind. With 6 steps and a
        // width of 150 the fields widen from 82.5 to 138.75.
        double t = double(i) / steps, py = y - h + h * t, pw = w * (0.55 + 0.45 * t), bend = h / steps;
        Path field = Path()
                         .moveTo(x - pw / 2, py)
                         .curveTo(x - pw * 0.2, py - bend * 0.8, x + pw * 0.25, py + bend * 0.5, x + pw / 2,
                                  py - bend * 0.3)
                         .curveTo(x + pw * 0.46, py + bend * 1.3, x - pw * 0.1, py + bend * 1.5, x - pw / 2, py)
                         .close();
        c.fill(field.moved(0, 2), rgb(0x3a4a2a));
        c.fill(field, Paint::linear({x - pw / 2, py}, {x + pw / 2, py},
                                    {{0, rgb(0x8fb08a)}, {0.5, rgb(0xf6e0a4)}, {1, rgb(0x7aa07c)}}));
        c.stroke(field, rgb(0x55683a), 1.6);
    }
}

void drawLand(Canvas& c) {
    // Behind the town the mountains stand in the evening air; where the isle floats a valley opens.
    for (auto [x, foot, w, h, far] : std::vector<std::array<double, 5>>{{60, 214, 250, 74, 0.5},
                                                                        {330, 216, 300, 92, 0.36},
                                                                        {500, 214, 180, 46, 0.42},
                                                                        {830, 210, 300, 66, 0.4},
                                                                        {960, 212, 240, 78, 0.34},
                                                                        {1190, 214, 330, 98, 0.3},
                                                                        {1370, 214, 200, 64, 0.36},
                                                                        {1760, 150, 260, 52, 0.62},
                                                                        {1990, 176, 330, 96, 0.5}})
        land::mountain(c, hour, x, foot, w, h, far, uint64_t(x));
    waters(c);
    // Painted after the water and with their feet at 142, below the lake's upper edge at 108, so
    // these two stand in the lake.
    for (auto [x, w] : {Point{1700, 150}, Point{1480, 110}})
        land::mountain(c, hour, x, 142, w, 24, 0.55, uint64_t(x));
    meadow(c, Shore);
    meadow(c, FarBank);
    for (auto [x, y, w, h] : std::vector<std::array<double, 4>>{{330, 262, 260, 30},
                                                                {560, 272, 280, 26},
                                                                {760, 262, 250, 30},
                                                                {1150, 268, 300, 34},
                                                                {1330, 270, 220, 30},
                                                                {640, 340, 300, 30},
                                                                {1000, 360, 320, 30},
                                                                {1420, 400, 300, 34},
                                                                {320, 420, 280, 34},
                                                                {620, 440, 300, 34},
                                                                {1150, 480, 280, 30},
                                                                {940, 620, 420, 50},
                                                                {1420, 610, 420, 50},
                                                                {330, 610, 420, 54},
                                                                {1990, 330, 200, 30},
                                                                {1990, 540, 220, 40}})
        rise(c, x, y, w, h);
    paddies(c, 604, 330, 150, 62, 6);
    paddies(c, 1172, 300, 120, 44, 5);
    paddies(c, 1420, 300, 96, 34, 4);

    // A yard before each house, joined by the ways.
    for (const Plot& p : Plots) {
        double r = p.width * 0.62;
        // The plot with the key ore gets no yard and no lamp light, and hidden() passes over it
        // too.
        if (std::string(p.key) != "ore")
            land::haze(c, p.x, TownHeight - p.y - 8, r * 1.2, r * 0.4, rgb(0xd6be84));
        if (std::string(p.key) != "ore")
            land::haze(c, p.x, TownHeight - p.y - 8, r * 0.95, r * 0.3, rgb(0xd6be84));
    }
    // All edges first, so that the ways join.
    for (int layer = 0; layer < 3; layer++)
        for (const Way& way : Ways) {
            std::vector<Point> line = smooth(way.points, 10);
            std::vector<double> widths;
            for (size_t i = 0; i < line.size(); i++) {
                // A dark edge, the road and a light crown: for a width of 20 about 26, 20 and 9
                // before the noise. The noise depends on i and not on the layer, so the three
                // swell together and the edge keeps outside the road.
                widths.push_back(way.width *
                                 (layer == 0   ? 1.3
                                  : layer == 1 ? 1
                                               : 0.45) *
                                 (0.92 + 0.2 * noise(double(i) / 3, 1, 6)));
                line[i].y += way.width * (0.12 * noise(double(i) / 5, 3, 2) - (layer == 2 ? 0.1 : 0));
            }
            c.fill(Path().brush(line, widths), layer == 0   ? rgb(0x55582f).with(0.45)
                                               : layer == 1 ? rgb(0xcdb47c)
                                                            : rgb(0xe6d09a).with(0.55));
        }
    for (const Plot& p : Plots)
        if (std::string(p.key) != "ore") lampLight(c, p.x, TownHeight - p.y, p.width * 0.68, 0.2);
    // Spans the gap between the way ending at x = 1700 and the one starting at 1880.
    bridge(c, 1694, 1884, 452);

    // Cottages, trees and bushes from far to near.
    struct Thing {
        // x and y are the foot of the thing. Kind 0 is a cottage, 1 to 3 are trees, 4 a pine, 5 a
        // willow, 6 to 9 bushes, 10 a walker and 11 a lamp post. The seed is fixed when the thing
        // is placed, so sorting does not change its looks.
        double x, y;
        int kind;
        uint64_t seed;
    };
    std::vector<Thing> things;
    // This one generator also serves the reeds further down, so an added or dropped draw shifts
    // everything drawn from it afterwards.
    Random random(21);
    auto free = [&](double x, double y, double room) {
        // Looks at what is already placed, so cottages, which come first, take their room before
        // the trees.
        return std::none_of(things.begin(), things.end(),
                            [&](auto& t) { return std::hypot(t.x - x, (t.y - y) * 1.7) < room; });
    };
    auto grounded = [&](double x, double y) {
        // Both probes must hit the same land, which keeps things back from the water's edge.
        return (inside(Shore, x - 12, y) && inside(Shore, x + 12, y)) ||
               (inside(FarBank, x - 12, y) && inside(FarBank, x + 14, y));
    };
    for (int i = 0; i < 1500; i++) {
        // s is the size by depth, 0.775 at y = 405 and about 1.12 at 622. The formula returns in
        // the loops below and in the drawing; changed in one place alone, the room kept would no
        // longer fit the size painted.
        double x = random.range(40, 2030), y = random.range(208, 622), s = 0.4 + 0.75 * (y - 170) / 470;
        if (toWay(x, y) > 46 * s) continue; // people live along the ways
        // Together with the test above this leaves a band beside the ways: at y = 405 from 9.3 to
        // about 35.7 away.
        if (grounded(x - 26 * s, y) && grounded(x + 26 * s, y) && !hidden(x, y, 74 * s, 50 * s) &&
            toWay(x, y) > 12 * s && free(x, y, 92 * s))
            things.push_back({x, y, 0, random.bits()});
    }
    for (int i = 0; i < 5200; i++) {
        double x = random.range(20, 2040), y = random.range(196, 650), s = 0.4 + 0.75 * (y - 170) / 470;
        // The slow noise makes plants grow in groves with clearings between them.
        if (!grounded(x, y) || noise(x / 150, y / 70, 77, 2) < -0.02) continue;
        int kind = random.integer(1, 9);
        double h = kind < 6 ? 62 * s : 16 * s;
        if (!hidden(x, y, h, h) && toWay(x, y) > 3 && free(x, y, (kind < 6 ? 27 : 20) * s))
            things.push_back({x, y, kind, random.bits()});
    }
    // People on the ways, and lamps beside them.
    for (const Way& way : Ways) {
        std::vector<Point> line = smooth(way.points, 14);
        for (size_t i = 4; i < line.size(); i += size_t(random.integer(4, 11))) {
            double x = line[i].x, y = line[i].y, s = 0.4 + 0.75 * (y - 170) / 470;
            bool lamp = i % 3 == 0;
            Point on{line[i].x - line[i - 1].x, line[i].y - line[i - 1].y};
            // The lower limit prevents a division by zero where two points of the line coincide.
            double step = std::max(1e-6, std::hypot(on.x, on.y));
            // Puts the lamp beside the way. With fabs y goes up whichever way the points run: on a
            // level stretch 20 wide it stands 14.4 above the line.
            if (lamp)
                x += on.y / step * way.width * 0.72, y -= std::fabs(on.x) / step * way.width * 0.72;
            else
                x += random.range(-8, 8), y += random.range(-0.3, 0.3) * way.width;
            if (y < 622 && !hidden(x, y, 20, 34 * s)) things.push_back({x, y, lamp ? 11 : 10, random.bits()});
        }
    }
    // Sorted by the foot, so nearer things cover farther ones. The stable sort keeps the order of
    // placing for equal feet, which a plain sort would leave open.
    std::stable_sort(things.begin(), things.end(), [](auto& a, auto& b) { return a.y < b.y; });
    const Colour leaves[] = {rgb(0x5c8a4c), rgb(0x3f7a5c), rgb(0xc89a3a), rgb(0xc2603a), rgb(0xdca0a0)};
    for (auto& t : things) {
        // air blends distant leaves into the haze: about 0.32 at y = 208, nothing from 370 down.
        double s = 0.4 + 0.75 * (t.y - 170) / 470, air = std::clamp(0.4 - (t.y - 170) / 500, 0.0, 0.4);
        auto colour = [&](int n) { return leaves[n].mix(hour.air, air); };
        if (t.kind == 10) {
            props::walker(c, t.x, t.y, 21 * s, t.seed);
            continue;
        }
        if (t.kind == 11) {
            props::lampPost(c, t.x, t.y, 34 * s);
            continue;
        }
        c.fill(Path().ellipse(t.x + 4 * s, t.y, (t.kind ? 14 : 36) * s, (t.kind ? 4 : 9) * s),
               rgb(0x1a2a20).with(0.35));
        if (t.kind == 0) {
            cottage(c, t.x, t.y - 6 * s, s, t.seed);
            lampLight(c, t.x, t.y, 40 * s, 0.14);
        } else if (t.kind <= 2)
            land::tree(c, t.x, t.y, 56 * s, colour(int(t.seed % 2)), t.seed);
        else if (t.kind == 3)
            land::tree(c, t.x, t.y, 48 * s, colour(2 + int(t.seed % 3)), t.seed);
        else if (t.kind == 4)
            land::pine(c, t.x, t.y, 64 * s, t.seed, rgb(0x2f6250).mix(hour.air, air));
        else if (t.kind == 5)
            land::willow(c, t.x, t.y, 54 * s, t.seed, rgb(0x9aa850).mix(hour.air, air));
        else
            land::bush(c, t.x, t.y, 26 * s, colour(int(t.seed % 4)), t.seed);
    }
    props::boat(c, 1960, 190, 23); // nearer ones move
    // Reeds and lotus along the banks.
    for (int i = 0; i < 70; i++) {
        const auto& edge = i % 3 ? Shore : FarBank;
        // Leaves out the first and last point of the outline.
        Point a = edge[size_t(random.integer(1, int(edge.size()) - 2))];
        double x = a.x + random.range(-20, 20), y = a.y + random.range(-6, 14);
        if (y < 240 || hidden(x, y, 16, 26)) continue;
        land::grass(c, x, y, 9 + (y - 170) / 26, rgb(0x8a9a4a), random.bits());
    }
    // The near edge lies in shade: the buttons of the town stand there.
    c.fill(Path().rect(0, 500, TownWidth, 140),
           Paint::vertical(500, 640, rgb(0x0c1c1a).with(0), rgb(0x0c1c1a).with(0.55)));
    // Evening mist lies in the valley below the isle and over the far shores.
    for (auto [x, y, w, h, a] : std::vector<std::array<double, 5>>{{640, 196, 250, 26, 0.8},
                                                                   {560, 212, 180, 16, 0.55},
                                                                   {740, 214, 190, 15, 0.5},
                                                                   {180, 196, 260, 22, 0.75},
                                                                   {1440, 192, 200, 18, 0.5},
                                                                   {1700, 128, 460, 20, 0.8},
                                                                   {1080, 196, 300, 12, 0.4}}) {
        land::haze(c, x, y, w, h, rgb(0xffe8bc).with(a));
    }
}

void drawSky(Canvas& c) {
    land::sky(c, hour, {764, 128}, 30, 270, 8);
    land::mountains(c, hour, 250, 120, 0.82, 5, 1.1);
    land::mist(c, {0, 150, 1700, 110}, hour.air.with(0.7), 3);
    land::mountains(c, hour, 280, 104, 0.64, 11, 1.3);
    land::mist(c, {0, 196, 1700, 120}, hour.air.with(0.9), 5);
    // Below the mountains the picture turns into plain air, complete from y = 420 down. The 1700
    // has to match the width in the job below.
    c.fill(Path().rect(0, 270, 1700, 370), Paint::vertical(260, 420, hour.air.with(0), hour.air));
    land::finish(c, {764, 128}, hour.light, 0.2, 0.12);
}

// Stands last because objects in one file are set up in order of declaration, so the outlines and
// ways are ready before the drawing functions are handed over.
const Family home(__FILE__, [](Jobs& jobs) {
    jobs.picture("image/scene/home_land", TownWidth, TownHeight, drawLand);
    jobs.picture("image/scene/home_sky.jpg", 1700, TownHeight, drawSky);
});
} // namespace
