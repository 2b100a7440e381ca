#include "art/ui/Cast.h"

Cast readCast(const Jobs& jobs) {
    Cast cast;
    for (const Hero& hero : readHeroes(jobs.resources())) cast[hero.name] = hero;
    return cast;
}

namespace look {
void figure(Canvas& c, const Hero& hero, double x, double y, double height) {
    c.push();
    c.move(x, y);
    c.scale(height / 170, height / 170);
    c.fill(Path().ellipse(0, 0, 44, 6), palette::black.with(0.35));
    body::draw(c, hero, stance(hero));
    c.pop();
}
} // namespace look
