#include "art/emblem/Things.h"
#include "art/ui/Cast.h"
#include "art/ui/Look.h"

using namespace look;

// The backgrounds of the guide.
namespace {
const std::string N = "image/common/newer/";

void omen(Canvas& c) {
    c.fill(c.whole(), Paint::vertical(0, 852, rgb(0x140d22), rgb(0x8a3a20)));
    Random random{3};
    for (int i = 0; i < 150; i++)
        c.fill(Path().circle(random.range(0, 1424), random.range(0, 460), random.range(0.6, 1.9)),
               rgb(0xffe9c0).with(random.range(0.3, 0.9)));
    // A fiery star with its tail across the sky.
    c.fill(Path().brush({{1040, 190}, {760, 250}, {380, 420}}, {50, 34, 1}), rgb(0xff9a3c).with(0.28));
    c.fill(Path().brush({{1040, 190}, {800, 232}, {520, 330}}, {22, 13, 1}), rgb(0xffe9b0).with(0.7));
    kit::rays(c, 1040, 190, 210, 26, rgb(0xffb04a).with(0.85), 5);
    kit::ridge(c, 760, 210, rgb(0x4a2430), 5);
    kit::mist(c, {0, 560, 1424, 160}, rgb(0xe89a60).with(0.6), 3);
    kit::ridge(c, 850, 180, rgb(0x2a141c), 8);
    kit::house(c, 712, 700, 330, 170, 2, rgb(0x1f1a24));
    c.fill(Path().rect(0, 690, 1424, 162), Paint::vertical(690, 852, rgb(0x1a0d10), rgb(0x070304)));
}

void oath(Canvas& c, const Cast& cast) {
    c.fill(c.whole(), Paint::vertical(0, 852, rgb(0xf6d79a), rgb(0xd08a5a)));
    kit::ridge(c, 560, 220, rgb(0x9a8a7a), 4);
    kit::mist(c, {0, 420, 1424, 200}, rgb(0xfff0d0), 5);
    for (int i = 0; i < 7; i++)
        kit::tree(c, 110 + i * 200.0 + i % 2 * 30.0, 690 - i % 2 * 30.0, 300 + i % 3 * 40.0, rgb(0xe88a9a),
                  uint64_t(i + 3));
    c.fill(Path().rect(0, 660, 1424, 192), Paint::vertical(660, 852, rgb(0x8a7a4a), rgb(0x3a2c1a)));
    emblem(c, 712, 640, 150, [](Canvas& e) { things::cauldron(e); });
    const char* brothers[] = {"guanyu", "liubei", "zhangfei"};
    for (int i = 0; i < 3; i++) figure(c, cast.at(brothers[i]), 440 + i * 270.0 + (i == 2 ? 30 : 0), 770, 360);
    Random random{8};
    for (int i = 0; i < 90; i++)
        c.fill(Path()
                   .ellipse(0, 0, 6, 3.4)
                   .turned(random.range(0, 180))
                   .moved(random.range(0, 1424), random.range(80, 840)),
               rgb(0xffb0b8).with(0.85));
}

void rider(Canvas& c, const Cast& cast) {
    c.fill(c.whole(), Paint::vertical(0, 852, rgb(0x2c3f5a), rgb(0xe0a06a)));
    c.fill(
        Path().circle(980, 300, 110),
        Paint::radial({980, 300}, 110, {{0, rgb(0xfff2c8)}, {0.9, rgb(0xffc070)}, {1, rgb(0xffc070).with(0)}}));
    kit::ridge(c, 600, 260, rgb(0x5a5a72), 11);
    kit::mist(c, {0, 460, 1424, 200}, rgb(0xffd8a8).with(0.8), 5);
    kit::ridge(c, 740, 170, rgb(0x33303f), 12);
    c.fill(
        Path().moveTo(0, 700).curveTo(400, 640, 900, 700, 1424, 650).lineTo(1424, 852).lineTo(0, 852).close(),
        Paint::vertical(640, 852, rgb(0x2c2026), rgb(0x0f090c)));
    kit::pine(c, 220, 720, 380, 4);
    figure(c, cast.at("zhaoyun"), 720, 706, 340);
}

const Family guide(__FILE__, [](Jobs& jobs) {
    Cast cast = readCast(jobs);
    jobs.picture(N + "guideBg.png", 1424, 852, [](Canvas& c) {
        c.fill(c.whole(), Paint::vertical(0, 852, palette::black.with(0.35), rgb(0x100504).with(0.86)));
    });
    jobs.picture(N + "guideBg1.jpg", 1424, 852, omen);
    jobs.picture(N + "guideBg2.jpg", 1424, 852, [=](Canvas& c) { oath(c, cast); });
    jobs.picture(N + "guideBg3.jpg", 1424, 852, [=](Canvas& c) { rider(c, cast); });
    jobs.picture(N + "guide1", 640, 110, [](Canvas& c) {
        Path box = Path().notched(6, 6, 628, 94, 14);
        c.shadow(box, 5, 2);
        kit::paperPanel(c, box, 60, 300);
        kit::goldLine(c, box, 2.4);
        c.stroke(Path().notched(14, 14, 612, 78, 12), rgb(0x9a6a34).with(0.6), 1.2);
        for (int s : {-1, 1}) kit::cloud(c, 320 + s * 262, 62, 70, rgb(0xc89a5a), 3);
    });
});
} // namespace
