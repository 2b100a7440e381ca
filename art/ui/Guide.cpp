#include "art/emblem/Gems.h"
#include "art/emblem/Things.h"
#include "art/scenes/Places.h"
#include "art/ui/Cast.h"
#include "art/ui/Look.h"

using namespace look;

// The backgrounds of the guide.
namespace {
const std::string N = "image/common/newer/";

// The middle belongs to the words and their button.
void oath(Canvas& c, const Cast& cast) {
    places::peachGarden(c);
    figure(c, cast.at("liubei"), 392, 700, 310);
    figure(c, cast.at("guanyu"), 236, 724, 340);
    figure(c, cast.at("zhangfei"), 1080, 720, 330);
}

// Walking to the right, its hooves at y 0, its back 74 above them.
void horse(Canvas& c, Colour coat) {
    Pen p(c);
    auto leg = [&](double x, double y, double thigh, double shin, Colour colour) {
        c.push();
        c.move(x, y);
        c.turn(thigh);
        p.hide(Path().spline({{-8, -8}, {8, -8}, {6, 12}, {3.4, 24}, {-3.4, 24}, {-6, 12}}, true), colour, 1.4);
        c.move(0, 22);
        c.turn(shin - thigh);
        p.hide(Path().spline({{-3.6, -2}, {3.6, -2}, {2.4, 14}, {3, 21}, {-3, 21}, {-2.4, 14}}, true), colour,
               1.3);
        p.fill(Path().polygon({{-3.4, 19}, {3.4, 19}, {5.5, 26}, {-4, 26}}), palette::ink);
        c.pop();
    };
    Colour far = coat.darker(0.28), mane = coat.darker(0.45);
    leg(-34, -46, -16, 14, far), leg(36, -46, -34, 30, far);
    p.hide(Path().spline({{-50, -70}, {-66, -66}, {-74, -44}, {-72, -18}, {-64, -26}, {-62, -46}, {-52, -58}},
                         true),
           mane, 1.4);
    c.push();
    c.move(54, -106);
    c.scale(0.8, 0.8);
    Gem{0, "horse", "snow", ""}.draw(c);
    c.pop();
    p.hide(Path().spline({{-54, -68},
                          {-36, -77},
                          {-4, -72},
                          {24, -77},
                          {44, -70},
                          {50, -54},
                          {40, -40},
                          {6, -35},
                          {-28, -39},
                          {-50, -44},
                          {-58, -56}},
                         true),
           coat, 1.6);
    leg(-40, -46, 10, -6, coat), leg(30, -46, 12, 4, coat);
    p.curl(-42, -58, 7);
    p.border({{28, -72}, {38, -56}, {48, -54}}, 4, dye("vermilion"), 5);
    Path cloth = Path().spline({{-22, -76}, {16, -76}, {20, -50}, {-24, -48}}, true);
    p.hide(cloth, dye("vermilion"), 1.3);
    p.border({{-23, -51}, {0, -48}, {19, -52}}, 4, dye("gold"), 5);
}

void rider(Canvas& c, const Cast& cast) {
    places::loneRoad(c);
    c.move(500, 524);
    c.scale(1.42, 1.42);
    c.fill(Path().ellipse(0, 0, 66, 5), palette::black.with(0.4));
    horse(c, dye("snow"));
    const Hero& hero = cast.at("zhaoyun");
    body::Pose pose = stance(hero);
    // Astride: one leg hides the other.
    pose.moveX = -4, pose.moveY = -26;
    pose.nearFootX = pose.farFootX = 10, pose.nearFootY = pose.farFootY = -10;
    body::draw(c, hero, pose);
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
