/*
 * Paints the country as seen from above and registers the pictures under their file names. Stops
 * come from two resource tables, which are read to the end before the first map is registered; a
 * region gives the colours and what grows and stands there. The same painter serves for all maps:
 * ground, river, road and bare patches first, then mountains, huts and trees that keep clear of
 * one another, laid from far to near. One seeded random source runs through a painting, so the
 * order of its draws is part of the picture.
 */
#include "art/Art.h"
#include "art/Table.h"
#include "art/scenes/House.h"
#include "art/scenes/Land.h"
#include "art/scenes/Props.h"
#include "art/ui/Look.h"

#include <algorithm>
#include <cmath>

// Maps of the campaign, of the manors and of the gangs' raids: the country from above, with a road from stage
// to stage and bare ground where each stands.
namespace {
using namespace land;

// Filled in as a plain list of values, so the order of the members matters to the table below and
// to the maps that write a region in place.
struct Region {
    Hour hour;
    Colour ground, wood, water, road;
    int trees = 1;          // 0 none, 1 leaves, 2 pines, 3 jungle, 4 willows, 5 bare and burnt
    double wild = 1;        // how many mountains
    double river = 0;       // its width; 0: none
    const char* sight = ""; // what is seen only here: ships fields fires snow wall camps
};

const Colour Sea = rgb(0x5a8f98), Sand = rgb(0xe6cf9a);
// Looked up by chapter less one, so the twelve rows must keep the order of the chapters.
const Region Regions[] = {
    {day, rgb(0xc2b272), rgb(0x6f8f4c), Sea, Sand, 1, 0.7, 26, "fields"},
    {dusk, rgb(0xc09468), rgb(0x8a7a48), rgb(0x8a8a80), rgb(0xecc894), 2, 1.2, 0, "wall"},
    {tinted(day, rgb(0xd0a860), 0.3), rgb(0xc8ac70), rgb(0x8f8f4a), rgb(0xb89a62), Sand, 1, 0.6, 46, "camps"},
    {evening, rgb(0xa8a468), rgb(0x4f7a50), rgb(0x3f7a88), Sand, 4, 0.5, 96, "ships"},
    {jungle, rgb(0x9aa868), rgb(0x4f7f4a), rgb(0x5a9a90), Sand, 2, 1.5, 20, ""},
    {dawn, rgb(0xa89a72), rgb(0x5a7a5c), rgb(0x6a8a98), rgb(0xf0d4a8), 2, 1.4, 22, "camps"},
    {tinted(jungle, rgb(0x2a6a3c), 0.2), rgb(0x7a9a54), rgb(0x2f6a3c), rgb(0x4a9080), rgb(0xd8c888), 3, 0.8, 34,
     "camps"},
    {tinted(fire, rgb(0xb07040), 0.3), rgb(0xa07048), rgb(0x6a3a24), rgb(0x7a6a6a), rgb(0xe8b880), 5, 0.8, 30,
     "fires"},
    {tinted(dusk, rgb(0xc8a060), 0.35), rgb(0xc0a068), rgb(0xb07a34), rgb(0x7a9098), Sand, 1, 1.3, 0, "camps"},
    {snow, rgb(0xdce4e6), rgb(0x7f9aa2), rgb(0x7aa4bc), rgb(0xb8a890), 2, 1.1, 24, "snow"},
    {tinted(night, rgb(0x7a9ab0), 0.3), rgb(0x8a9ca0), rgb(0x4a6a74), rgb(0x3a6a8a), rgb(0xd8d0b8), 2, 0.9, 70,
     "ships"},
    {tinted(day, rgb(0xe8c060), 0.3), rgb(0xd8bc70), rgb(0x8a9a4c), Sea, rgb(0xfff0c0), 1, 0.6, 30, "wall"},
};

struct Stops {
    std::vector<Point> road;  // feet of the stages, in order
    std::vector<Point> other; // more places to be kept bare
};

// Takes feet in canvas pixels. Both lists may be empty: with fewer than two stages there is no
// road, and a river of width 0 is not painted.
void drawCountry(Canvas& c, const Region& r, const Stops& stops, uint64_t seed) {
    const Hour& h = r.hour;
    double w = c.width(), height = c.height();
    Random random(seed);
    // Broad patches lean to the light where the noise is positive and to the wood where it is
    // negative: -0.5 gives six tenths of wood. The fine noise then shifts the brightness by a few
    // hundredths, as grain.
    soft(c, {0, 0, w, height}, 2, [&](double x, double y) {
        double patch = noise(x / 170, y / 95, seed, 4), fine = noise(x / 14, y / 7, seed + 3, 2);
        Colour base = patch > 0 ? r.ground.mix(h.light, patch * 0.75) : r.ground.mix(r.wood, -patch * 1.2);
        return fine > 0 ? base.lighter(fine * 0.08) : base.darker(-fine * 0.08);
    });

    // The river winds from the far edge to the near one, or along the foot when it is a great one.
    std::vector<Point> river;
    // A great river runs across, any other from top to bottom. Of the regions above, 96 and 70 are
    // great, 46 is not.
    bool great = r.river > 60;
    if (r.river > 0) {
        if (great) {
            // It takes the strip where the fewest stages stand.
            double best = 0.5;
            long fewest = 1000;
            // Strips are tried from a quarter of the height down to nearly four fifths. A stage is
            // in the way when its foot, less 6, lies within half the river plus 18 of the middle:
            // 66 pixels for a river of 96. On a tie the uppermost strip stays, so without stages
            // it is the first, at 0.25.
            for (double at = 0.25; at < 0.8; at += 0.02) {
                long taken = std::count_if(stops.road.begin(), stops.road.end(), [&](Point p) {
                    return std::fabs(p.y - 6 - at * height) < r.river * 0.5 + 18;
                });
                if (taken < fewest) fewest = taken, best = at;
            }
            // The line runs from -0.05 to 1.05 of the width, so that its ends lie outside the
            // canvas: from -56 to 1182 on a map of 1126.
            for (int i = 0; i <= 8; i++)
                river.push_back({w * (i / 8.0 * 1.1 - 0.05),
                                 height * best + std::sin(i * 1.1 + double(seed)) * height * 0.025});
        } else {
            double from = random.range(0.3, 0.7) * w;
            for (int i = 0; i <= 7; i++)
                river.push_back({from + std::sin(i * 1.3 + double(seed)) * w * 0.16 + i * 12,
                                 height * (i / 7.0 * 1.1 - 0.05)});
        }
        // The five widths make the river swell and narrow along its course. `grow` widens it for
        // the banks: 26 with 9 more runs from 28 to almost 44.
        auto band = [&](double grow, const Paint& paint) {
            c.fill(Path().brush(river, {(r.river + grow) * 0.8, r.river + grow, (r.river + grow) * 1.2,
                                        (r.river + grow) * 0.95, (r.river + grow) * 1.25}),
                   paint);
        };
        // From the widest to the narrowest, as each band leaves just a rim of the one beneath it.
        band(9, h.ink.with(0.28)), band(5, r.ground.darker(0.4)),
            band(0, Paint::vertical(0, height, r.water.mix(h.light, 0.4), r.water));
        std::vector<Point> line = smooth(river, 20);
        for (int i = 0; i < int(r.river * 5); i++) {
            // Ripples start from points of the smoothed course and are then shifted, far along it
            // and less than half the width across. A great river lies level, so there the larger
            // shift in y goes across the stream.
            Point p = line[size_t(random.integer(0, int(line.size()) - 1))];
            double x = p.x + random.range(-0.45, 0.45) * r.river * (great ? 0.4 : 1),
                   y = p.y + random.range(-0.42, 0.42) * r.river * (great ? 1 : 0.3), l = random.range(6, 18);
            c.fill(Path().brush({{x - l, y}, {x, y - 1.4}, {x + l, y}}, {0, 1.5, 0}),
                   (i % 3 ? h.light : h.ink).with(0.45));
        }
    }
    const std::vector<Point> stream = smooth(river, 12);
    // Measures to the sampled points of the course, not to its edge. A negative `room` asks for a
    // place well inside the water.
    auto wet = [&](double x, double y, double room) {
        for (Point p : stream)
            if (std::hypot(p.x - x, p.y - y) < r.river * 0.62 + room) return true;
        return false;
    };

    const Colour path = r.road.mix(r.ground, 0.3);
    if (stops.road.size() > 1)
        for (int layer = 0; layer < 3; layer++) {
            // Dark rim, road and worn middle, at about 13, 9 and 4 pixels. The noise depends on
            // the point and not on the layer, so the three swell together and the rim stays even.
            std::vector<Point> line = smooth(stops.road, 10);
            std::vector<double> widths;
            for (size_t i = 0; i < line.size(); i++)
                widths.push_back((layer == 0   ? 13
                                  : layer == 1 ? 9
                                               : 4) *
                                 (0.9 + 0.25 * noise(double(i) / 3, 1, seed)));
            c.fill(Path().brush(line, widths), layer == 0   ? h.ink.with(0.3)
                                               : layer == 1 ? path
                                                            : path.lighter(0.35).with(0.6));
        }
    std::vector<Point> bare = stops.road;
    bare.insert(bare.end(), stops.other.begin(), stops.other.end());
    for (Point p : bare) {
        // With -14 the reach is 45.5 pixels for a river of 96 but 2 for one of 26. At 20 it falls
        // below zero, and no island can arise.
        if (wet(p.x, p.y, -14)) { // an island
            c.fill(Path().ellipse(p.x, p.y, 60, 21), h.ink.with(0.4));
            c.fill(Path().ellipse(p.x, p.y - 4, 58, 19), r.ground.lighter(0.1));
        }
        // Smaller and paler towards the middle, so that the bare ground has a soft dark border.
        haze(c, p.x, p.y - 4, 62, 24, h.ink.with(0.3));
        haze(c, p.x, p.y - 5, 56, 21, path.lighter(0.2));
        haze(c, p.x, p.y - 5, 44, 15, path.lighter(0.3));
    }

    // x and y are the middle of the foot; w and h are used for keeping distance, and for mountains
    // also as the painted size.
    struct Thing {
        double x, y, w, h;
        int kind; // 0 mountain, 1 wood, 2 hut, 3 sight
        uint64_t seed;
    };
    std::vector<Thing> things;
    std::vector<Point> way = stops.road.size() > 1 ? smooth(stops.road, 10) : std::vector<Point>{};
    // Tells whether a thing of this size may stand here. It looks at what has been placed so far,
    // so whatever is placed first gets the best choice of room.
    auto clear = [&](double x, double y, double tw, double th) {
        // What stands in front of a stage would hide it, so the zone reaches up by the whole
        // height and just 20 below the foot. A mountain 100 wide and 60 high keeps 82 to either
        // side.
        for (Point p : bare)
            if (std::fabs(p.x - x) < tw * 0.42 + 40 && p.y < y + 20 && p.y > y - th - 4) return false;
        for (Point p : way)
            if (std::fabs(p.x - x) < tw * 0.4 && p.y < y + 6 && p.y > y - th * 0.7) return false;
        // Two things clash when they are near both sideways and in depth. For two trees that means
        // under 15.6 across and under 22.7 in y.
        for (auto& t : things)
            if (std::fabs(t.x - x) < (t.w + tw) * 0.34 && std::fabs(t.y - y) < 16 + (t.h + th) * 0.14)
                return false;
        return true;
    };
    // These are tries, not mountains: `wild` 1.5 gives 690 of them, and those that land in water
    // or too near to something are dropped.
    for (int i = 0; i < int(460 * r.wild); i++) {
        double x = random.range(-20, w + 20), y = random.range(50, height + 50), th = random.range(38, 104),
               tw = th * random.range(1.7, 2.6);
        // The seed is drawn just for a thing that finds room. Moving one stop can therefore change
        // all that is placed after it.
        if (!wet(x, y, tw * 0.2) && clear(x, y, tw, th)) things.push_back({x, y, tw, th, 0, random.bits()});
    }
    // Where the region has a sight, every third try is for it and the others are huts; an empty
    // string makes them huts throughout.
    for (int i = 0; i < 60; i++) {
        double x = random.range(20, w - 20), y = random.range(40, height - 10);
        if (!wet(x, y, 20) && clear(x, y, 50, 30))
            things.push_back({x, y, 50, 30, *r.sight && i % 3 == 0 ? 3 : 2, random.bits()});
    }
    // Trees come last and fill what is left. The noise leaves out whole stretches, so that they
    // gather into woods with open land between.
    for (int i = 0; i < 2600; i++) {
        double x = random.range(0, w), y = random.range(24, height + 14);
        if (noise(x / 90, y / 50, seed + 9, 2) < -0.02 || wet(x, y, 6)) continue;
        if (clear(x, y, 22, 26)) things.push_back({x, y, 24, 22, 1, random.bits()});
    }
    // From far to near, since a lower foot is nearer to the viewer and must cover what is behind.
    // Things with equal feet keep the order in which they were placed.
    std::stable_sort(things.begin(), things.end(), [](auto& a, auto& b) { return a.y < b.y; });
    // As a string, because == on the bare pointers would compare addresses and not letters.
    std::string sight = r.sight;
    for (auto& t : things) {
        if (t.kind == 0) mountain(c, h, t.x, t.y, t.w, t.h, 0.1, t.seed);
        if (t.kind == 1) {
            c.fill(Path().ellipse(t.x + 3, t.y, 9, 3), h.ink.with(0.25));
            // About one tree in five is half ochre; the rest stay near the colour of the wood.
            Colour leaves = r.wood.mix(t.seed % 5 == 0 ? rgb(0xc8843a) : r.wood.lighter(0.2), 0.5);
            if (r.trees == 2 || (r.trees == 3 && t.seed % 4 == 0))
                pine(c, t.x, t.y, 34, t.seed, r.wood);
            else if (r.trees == 4 && t.seed % 2)
                willow(c, t.x, t.y, 34, t.seed, r.wood.lighter(0.2));
            else if (r.trees == 5 && t.seed % 3)
                c.fill(Path().brush({{t.x, t.y}, {t.x - 2, t.y - 12}, {t.x + 4, t.y - 26}}, {3, 2, 0}), h.ink);
            else
                tree(c, t.x, t.y, r.trees == 3 ? 40 : 32, leaves, t.seed);
        }
        if (t.kind == 2) {
            House hut(c, t.x, t.y, 0.42, t.seed % 2 ? 18 : -18);
            hut.walls(0, 54, 30, 18, {.bays = 3, .lit = 0.8, .plaster = rgb(0xa8885c)});
            hut.roof(18, 54, 30, 18,
                     {.tiles = sight == "snow" ? rgb(0xdfe8ec) : rgb(0x5a5248), .ridge = 0.9, .gable = 0.3});
        }
        if (t.kind != 3) continue;
        // Four strips, each 6 lower and 3 further right than the last. A strip is 4.5 high, which
        // leaves 1.5 of ground between.
        if (sight == "fields")
            for (int i = 0; i < 4; i++) {
                Path field = Path().polygon({{t.x - 26 + i * 3, t.y - 18 + i * 6.0},
                                             {t.x + 22 + i * 3, t.y - 20 + i * 6.0},
                                             {t.x + 25 + i * 3, t.y - 15.5 + i * 6.0},
                                             {t.x - 23 + i * 3, t.y - 13.5 + i * 6.0}});
                c.fill(field, (i % 2 ? rgb(0xe0c060) : rgb(0x9ab060)));
                c.stroke(field, rgb(0x6a6a34), 0.9);
            }
        if (sight == "camps" || sight == "snow")
            props::tent(c, t.x, t.y, 38, rgb(0xb89a70)), props::tent(c, t.x + 24, t.y + 5, 28, rgb(0xa04a34)),
                props::flag(c, t.x - 20, t.y + 2, 40, rgb(0xb8321f));
        if (sight == "fires")
            kit::flame(c, t.x, t.y, 20, 34, t.seed), lampLight(c, t.x, t.y - 12, 44, 0.4),
                kit::flame(c, t.x + 18, t.y + 4, 13, 22, t.seed + 1);
        // The parts are stacked by their heights: the rampart is 24 high, so the walls begin at
        // 24, and with 12 more the roof begins at 36.
        if (sight == "wall") {
            House fort(c, t.x, t.y, 0.4, 18);
            fort.rampart(0, 90, 22, 24, 16, rgb(0x8a7a68));
            fort.walls(24, 40, 16, 12, {.bays = 3, .door = false});
            fort.roof(36, 40, 16, 16);
        }
    }
    if (sight == "ships")
        for (size_t i = 1; i + 1 < river.size(); i++) {
            Point p = river[i];
            bool taken = std::any_of(bare.begin(), bare.end(), [&](Point b) {
                return std::fabs(b.x - p.x) < 90 && b.y > p.y - 70 && b.y < p.y + 60;
            });
            if (!taken) props::ship(c, p.x, p.y + 10, 62, i % 2 ? rgb(0xb8402a) : rgb(0xe0c48c), i);
        }
    if (sight == "snow")
        for (int i = 0; i < 500; i++) {
            // Here r is the radius of a flake and hides the region of that name.
            double r = random.range(0.7, 1.9), y = random.range(0, height), x = random.range(0, w);
            c.fill(Path().circle(x, y, r), palette::white.with(0.7));
        }
    // Clouds drift over the corners, and the silk darkens towards the rollers.
    for (auto [x, y] : {Point{40, 30}, {w - 50, 40}, {20, height - 20}, {w - 30, height - 24}}) {
        haze(c, x, y, 190, 60, h.air.with(0.85));
        kit::cloud(c, x, y, 170, h.air.lighter(0.4).with(0.75), seed + uint64_t(x));
    }
    // Must stay last, as the silk, the glow and the dark edges lie over the whole picture.
    finish(c, {w / 2, height * 0.3}, h.light, 0.16, 0.5);
}

// The words of a feat, as a picture of the old chooser.
void nameOnly(Canvas& c, const std::string& text) {
    look::word(c, {.text = text, .size = 20}, c.width() / 2.0, c.height() / 2.0);
}

// Between them the cards of elite stages are pulled along; they go off behind the wings, as on any stage.
void wings(Canvas& c) {
    constexpr double Width = 128;
    for (double x : {0.0, c.width() - Width}) {
        kit::woodPanel(c, Path().rect(x, 0, Width, c.height()), x);
        // The gold runs along the inner edge of each wing: at 127 on the left, and at 1009 on the
        // right of a canvas of 1136.
        double edge = x == 0 ? Width - 1 : x + 1;
        kit::goldLine(c, Path().moveTo(edge, 0).lineTo(edge, c.height()), 2);
    }
}

const Family maps(__FILE__, [](Jobs& jobs) {
    // Stages stand at these places of a page of 1136 x 500; the map begins 5 to the right and 4 below its
    // corner.
    std::vector<Stops> chapters(12);
    // Gathers the places of all chapters, so each map is registered with the same full text and
    // not just with its own stops.
    std::string places;
    for (const Row& row : readTable(jobs.resources(), "c_combat_view")) {
        // The hundreds of the number are the chapter: 307 belongs to chapter 3. Rows outside 1 to
        // 12 are passed over, and the road follows the order of the rows.
        int id = std::stoi(row.at("combatId")), chapter = id / 100;
        if (chapter < 1 || chapter > 12) continue;
        // The table counts y upwards and the canvas downwards. A stage at 200, 150 comes to 343,
        // 346.
        Point p{143 + std::stod(row.at("x")), 496 - std::stod(row.at("y"))};
        chapters[size_t(chapter) - 1].road.push_back(p);
        places += std::to_string(id) + ":" + std::to_string(p.x) + "," + std::to_string(p.y) + " ";
    }
    for (const Row& row : readTable(jobs.resources(), "s_party_combat")) {
        int chapter = std::stoi(row.at("sectionId"));
        // An empty posX has to be caught here, since stod throws when it finds no number.
        if (chapter < 1 || chapter > 12 || row.at("posX").empty()) continue;
        Point p{std::stod(row.at("posX")), 480 - std::stod(row.at("posY"))};
        chapters[size_t(chapter) - 1].other.push_back(p);
        places += std::to_string(p.x) + "," + std::to_string(p.y) + " ";
    }
    for (int i = 0; i < 12; i++) {
        std::string name = "image/map/map_" + std::to_string(i + 1);
        Stops stops = chapters[size_t(i)];
        // Copies the stops and the number, so the drawing does not lean on variables that end with
        // this turn of the loop.
        auto draw = [=](Canvas& c) { drawCountry(c, Regions[i], stops, uint64_t(i + 1)); };
        jobs.picture(name + ".jpg", 1126, 492, draw, places);
        jobs.picture(
            name, 690, 455,
            [=](Canvas& c) {
                // Painted at full size first, so that both pictures show the same country. At
                // 0.925 the 492 rows just fill the 455, and of the 1126 columns those from about
                // 184 to 930 remain in view.
                Canvas whole(1126, 492);
                draw(whole);
                Path edge = Path().roundRect(8, 8, 674, 439, 14);
                c.push();
                c.clip(edge);
                c.draw(whole, -170, 0, 0.925);
                c.pop();
                // After the pop, as the clip would cut away the outer half of the line.
                kit::goldLine(c, edge, 3);
            },
            places);
    }
    jobs.picture("image/map/map_country", 690, 455, [](Canvas& c) { drawCountry(c, Regions[0], {}, 77); });
    jobs.picture("image/map/map_elite.jpg", 1136, 500, [](Canvas& c) {
        drawCountry(c, {dusk, rgb(0x9a6a54), rgb(0x6a4a44), rgb(0x6a6a7a), Sand, 2, 1.2, 30, "wall"}, {}, 31);
        wings(c);
    });
    jobs.picture("image/map/map_purgatory.jpg", 1136, 500, [](Canvas& c) {
        drawCountry(c, {fire, rgb(0x5a2a20), rgb(0x2c1614), rgb(0xff8a2a), rgb(0xb07050), 5, 1.3, 44, "fires"},
                    {}, 42);
        wings(c);
    });
    jobs.picture("image/scene/manor_bg.jpg", 1424, 484, [](Canvas& c) {
        Stops stops;
        // These places are counted from the lower edge: 184, 49 becomes 184, 435.
        for (auto [x, y] : {Point{184, 49}, {164, 245}, {504, 170}, {799, 309}, {854, 76}})
            stops.road.push_back({x, 484 - y});
        drawCountry(c, {evening, rgb(0xb0a868), rgb(0x5a8450), Sea, Sand, 1, 0.9, 34, "fields"}, stops, 19);
    });
    const char* names[] = {"黄巾之乱", "讨伐董卓", "官渡之战", "赤壁之战", "扫荡西川", "夺取汉中",
                           "南征蛮夷", "夷陵之战", "北出祁山", "横扫高丽", "血战辽东", "一统天下"};
    for (int i = 0; i < 12; i++)
        jobs.picture("image/level/country_" + std::to_string(i + 1), 90, 30,
                     [name = std::string(names[i])](Canvas& c) { nameOnly(c, name); });
});
} // namespace
