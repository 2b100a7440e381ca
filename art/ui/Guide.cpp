#include "art/emblem/Things.h"
#include "art/scenes/Places.h"
#include "art/ui/Cast.h"
#include "art/ui/Look.h"

using namespace look;

// The backgrounds of the guide.
namespace {
const std::string N = "image/common/newer/";

void oath(Canvas& c, const Cast& cast) {
    places::peachGarden(c);
    emblem(c, 712, 606, 140, [](Canvas& e) { things::cauldron(e); });
    const char* brothers[] = {"guanyu", "liubei", "zhangfei"};
    for (int i = 0; i < 3; i++) figure(c, cast.at(brothers[i]), 450 + i * 262.0 + (i == 2 ? 30 : 0), 716, 330);
}

void rider(Canvas& c, const Cast& cast) {
    places::loneRoad(c);
    figure(c, cast.at("zhaoyun"), 720, 706, 340);
}

const Family guide(__FILE__, [](Jobs& jobs) {
    Cast cast = readCast(jobs);
    jobs.picture(N + "guideBg.png", 1424, 852, [](Canvas& c) {
        c.fill(c.whole(), Paint::vertical(0, 852, palette::black.with(0.35), rgb(0x100504).with(0.86)));
    });
    jobs.picture(N + "guideBg1.jpg", 1424, 852, places::omen);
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
