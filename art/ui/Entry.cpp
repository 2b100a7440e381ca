#include "art/emblem/Beasts.h"
#include "art/emblem/Things.h"
#include "art/puppets/Body.h"
#include "art/ui/Cast.h"
#include "art/ui/Look.h"

using namespace look;

// The way in: publisher's emblem, update, accounts, servers.
namespace {
const std::string L = "image/common/login/";

const Family entry(__FILE__, [](Jobs& jobs) {
    // For the task bar: small, it is still the red face under the green hood.
    const Hero guanyu = readCast(jobs).at("guanyu");
    jobs.picture(
        "image/icon", 256, 256,
        [guanyu](Canvas& c) {
            Path tile = Path().roundRect(8, 8, 240, 240, 44), light = Path().roundRect(24, 24, 208, 208, 30);
            c.shadow(tile, 5, 4);
            kit::woodPanel(c, tile);
            c.push();
            c.clip(light);
            c.fill(light, Paint::radial({150, 96}, 190,
                                        {{0, rgb(0xfff0b8)}, {0.5, rgb(0xf0a840)}, {1, rgb(0xa8441c)}}));
            body::drawBust(c, guanyu, 122, 146, 1.85);
            c.innerShadow(light, 18, 0, palette::darkLacquer.with(0.7));
            c.pop();
            kit::goldLine(c, light, 5);
        },
        guanyu.line);
    jobs.picture(L + "logo_ferrow", 500, 200, [](Canvas& c) {
        // A crane's feather crossing the sun, and the studio's name.
        c.glow(Path().circle(96, 100, 62), rgb(0xff7a30).with(0.6), 16, 1.3);
        c.fill(Path().circle(96, 100, 64),
               Paint::radial({80, 78}, 100, {{0, rgb(0xff8a5a)}, {0.5, rgb(0xd0381f)}, {1, rgb(0x7a140c)}}));
        c.push();
        c.move(98, 102);
        c.turn(38);
        Path feather =
            Path().moveTo(0, 62).curveTo(-26, 30, -24, -52, 0, -92).curveTo(24, -52, 26, 30, 0, 62).close();
        c.shadow(feather, 5, 3);
        c.fill(feather, Paint::vertical(-92, 62, rgb(0xfffaf0), rgb(0xe0c9a0)));
        c.stroke(Path().moveTo(0, 88).lineTo(0, -84), rgb(0x8a5a2a), 3);
        for (int i = 0; i < 12; i++)
            for (int s : {-1, 1})
                c.stroke(Path().moveTo(0, 46 - i * 10.0).lineTo(s * 17.0, 32 - i * 10.0),
                         rgb(0x8a5a2a).with(0.45), 1.3);
        c.pop();
        word(c, {.text = "Ironcrest", .size = 64}, 336, 82);
        c.text("G A M E S", 336, 140, {.size = 20, .fill = rgb(0xe8c890), .rimWidth = 0});
    });
    jobs.picture(L + "downEffect", 30, 30, [](Canvas& c) { kit::sparkle(c, 15, 15, 15, rgb(0xffe08a)); });
    jobs.picture(L + "loadArrow", 24, 24, [](Canvas& c) {
        Path arrow = Path().polygon({{5, 3}, {20, 12}, {5, 21}, {9, 12}});
        c.stroke(arrow, rgb(0x2a0d08), 3);
        c.fill(arrow, Paint::vertical(3, 21, palette::brightGold, rgb(0xd08a2e)));
    });
    jobs.picture(L + "accountbg", 420, 60, [](Canvas& c) {
        Path box = Path().roundRect(3, 2, 414, 54, 8);
        c.fill(box, rgb(0x32130d).with(0.95));
        c.relief(box, 1.6, 0.35);
        c.stroke(box, palette::gold.with(0.7), 1.4);
    });
    jobs.picture(L + "del", 40, 40, [](Canvas& c) {
        Path cross = Path().polygon({{8, 13},
                                     {13, 8},
                                     {20, 15},
                                     {27, 8},
                                     {32, 13},
                                     {25, 20},
                                     {32, 27},
                                     {27, 32},
                                     {20, 25},
                                     {13, 32},
                                     {8, 27},
                                     {15, 20}});
        c.stroke(cross, rgb(0x2a0d08), 4);
        c.fill(cross, Paint::vertical(6, 34, rgb(0xff8a6a), rgb(0xc02a18)));
    });
    jobs.picture(L + "petal", 20, 16, [](Canvas& c) {
        Path petal = Path()
                         .moveTo(2, 9)
                         .curveTo(5, 1, 14, 0, 18, 5)
                         .lineTo(16, 8)
                         .lineTo(18, 11)
                         .curveTo(13, 16, 5, 16, 2, 9)
                         .close();
        c.fill(petal, Paint::vertical(1, 15, rgb(0xfff0f0), rgb(0xf2a8b4)));
        c.stroke(Path().moveTo(3, 9).lineTo(12, 8), rgb(0xd8788c).with(0.6), 1);
    });
    jobs.picture(L + "icon", 34, 34,
                 [](Canvas& c) { emblem(c, 17, 17, 33, [](Canvas& e) { things::flag(e, rgb(0xc23b2a)); }); });
    jobs.picture(L + "bj_area", 180, 52, [](Canvas& c) { plate(c, {0, 0, 180, 52}, Tone::Wood, 7); });
});
} // namespace
