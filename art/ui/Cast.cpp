#include "art/ui/Cast.h"

#include <algorithm>

Cast readCast(const Jobs& jobs) {
    Cast cast;
    for (const Hero& hero : readHeroes(jobs.resources())) cast[hero.name] = hero;
    return cast;
}

namespace look {
void bust(Canvas& c, const Hero& hero) {
    double w = c.width(), h = c.height();
    c.fill(c.whole(),
           Paint::radial(
               {w * 0.5, h * 0.42}, w * 0.62,
               {{0, rgb(0xffc86a).with(0.5)}, {0.55, rgb(0xd0702c).with(0.22)}, {1, rgb(0xd0702c).with(0)}}));
    // A figure is about 170 tall with its headdress, and its hip about 50 above the ground.
    double scale = std::min(h / 118, w / 104);
    c.push();
    c.move(w * 0.47, h + 46 * scale);
    c.scale(scale, scale);
    body::draw(c, hero, stance(hero));
    c.pop();
}

void figure(Canvas& c, const Hero& hero, double x, double y, double height) {
    c.push();
    c.move(x, y);
    c.scale(height / 170, height / 170);
    c.fill(Path().ellipse(0, 0, 44, 6), palette::black.with(0.35));
    body::draw(c, hero, stance(hero));
    c.pop();
}
} // namespace look
