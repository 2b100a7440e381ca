#include "art/Art.h"
#include "art/puppets/Stance.h"

namespace {
// The lamp behind the oiled paper screen, its light coloured a little by the figure before it.
void screen(Canvas& c, const Hero& h) {
    double w = c.width(), t = c.height();
    Colour tone = dye(h.dress.main).mix(rgb(0x6a2a12), 0.45);
    c.fill(c.whole(), Paint::paper(Random::hash(h.name) % 700, 60));
    c.fill(c.whole(), Paint::radial({w * 0.56, t * 0.42}, w * 0.86,
                                    {{0, rgb(0xfff0bf).with(0.85)},
                                     {0.32, rgb(0xf6c568).with(0.8)},
                                     {0.66, tone.mix(rgb(0xb8551c), 0.35).with(0.88)},
                                     {1, tone.darker(0.72).with(0.97)}}));
}

const Family figures(__FILE__, [](Jobs& jobs) {
    for (const Hero& h : readHeroes(jobs.resources())) {
        // zhouyu1 and zhouyu2 are two looks of one figure on the battlefield only.
        if (h.name == "zhouyu1" || h.name == "zhouyu2") continue;
        for (const char* folder : {"image/head/hero/r_", "image/head/r_"})
            jobs.picture(
                folder + h.name, 140, 140,
                [h](Canvas& c) {
                    screen(c, h);
                    body::drawBust(c, h, 68, 80, 0.98);
                    c.innerShadow(c.whole(), 12, 0, palette::darkLacquer.with(0.75));
                },
                h.line);
        jobs.picture(
            "image/common/fight/head/h_" + h.name, 130, 130,
            [h](Canvas& c) {
                c.push();
                c.clip(Path().circle(65, 65, 62));
                screen(c, h);
                body::drawBust(c, h, 63, 74, 0.94);
                c.innerShadow(Path().circle(65, 65, 62), 10, 0, palette::darkLacquer.with(0.8));
                c.pop();
            },
            h.line);
        jobs.picture(
            "image/npc/npc_" + h.name, 160, 170,
            [h](Canvas& c) {
                c.move(80, 168);
                c.scale(0.96, 0.96);
                body::draw(c, h, stance(h));
            },
            h.line);
    }
});
} // namespace
