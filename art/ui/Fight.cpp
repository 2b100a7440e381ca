/*
 * Draws the marks of the battle screen: quality rings and plates, the auto button in its states,
 * wave numbers and the short words thrown up in a fight. The work hangs on one constant, built as
 * the program starts, whose function files each picture with Jobs under a path, a size and a
 * drawing function. The drawings hold their colours and texts by value, so they need nothing of
 * the loop that filed them. Chinese battle words go through words, which files a picture that
 * calls shout.
 */
#include "art/ui/Look.h"

#include <algorithm>

using namespace look;

// Marks of the battlefield.
namespace {
const std::string F = "image/common/fight/";

// Quality runs from 1 to 4 and must stay in that range, for quality - 1 is used as the index as it
// comes.
Colour metalOf(int quality) {
    constexpr Colour colours[] = {rgb(0xb9b2a6), rgb(0x4fa845), rgb(0x3a80d2), rgb(0x9a4cd0)};
    return colours[quality - 1];
}

// A word thrown into the fight: heavy letters, leaning forward.
void shout(Canvas& c, const std::string& text, Colour top, Colour bottom, Colour rim) {
    // The smaller of what height and width allow. The texts passed here are Chinese characters of
    // three bytes each in UTF-8, so a third of the byte count is the number of characters. "多重增益"
    // on 140 by 40 gives 4, and 140 / 4 * 0.9 = 31.5 is below 40 * 0.84 = 33.6, so the width
    // decides; "阵亡" on 90 by 40 takes 33.6 from the height. The digits and "VS" have one byte to a
    // letter and call word with a size of their own.
    double size = std::min(c.height() * 0.84, c.width() / (double(text.size()) / 3) * 0.9);
    c.push();
    c.move(c.width() / 2.0, c.height() / 2.0);
    word(c, {.text = text, .size = size, .top = top, .bottom = bottom, .rim = rim, .glow = top.with(0.4)}, 0,
         0);
    c.pop();
}

const Family fight(__FILE__, [](Jobs& jobs) {
    for (int q = 1; q <= 4; q++) {
        Colour metal = metalOf(q);
        jobs.picture(F + "fight_q_b" + std::to_string(q), 146, 146, [=](Canvas& c) {
            // The smaller circle cuts the window out of the larger, leaving a band from radius 60
            // to 71.
            Path ring = Path().circle(73, 73, 71).circle(73, 73, 60);
            c.shadow(ring, 2, 1);
            c.fill(ring, Paint::linear({20, 10}, {126, 136},
                                       {{0, metal.lighter(0.7)},
                                        {0.3, metal},
                                        {0.55, metal.darker(0.45)},
                                        {0.75, metal.lighter(0.15)},
                                        {1, metal.darker(0.5)}}));
            c.relief(ring, 1.6, 0.5);
            c.stroke(Path().circle(73, 73, 71), rgb(0x1a0c08), 1.8);
            c.stroke(Path().circle(73, 73, 66), palette::gold.with(0.9), 1.4);
            // One small rhombus at the top, 11 high like the band, is copied round the ring. The
            // turn goes about the origin, so the picture's centre is moved there first and back
            // afterwards. Even steps fall on the quarters and are bright, odd ones on the
            // diagonals.
            for (int i = 0; i < 8; i++)
                c.fill(Path()
                           .polygon({{73, 1.5}, {78, 7}, {73, 12.5}, {68, 7}})
                           .moved(-73, -73)
                           .turned(i * 45.0)
                           .moved(73, 73),
                       i % 2 ? palette::gold : palette::brightGold);
        });
        jobs.picture(F + "fight_q_s" + std::to_string(q), 46, 46, [=](Canvas& c) {
            Path plate = Path().polygon({{23, 1.5}, {42, 12}, {42, 33}, {23, 44}, {4, 33}, {4, 12}});
            c.fill(plate, Paint::vertical(0, 46, metal.lighter(0.2), metal.darker(0.6)));
            kit::goldLine(c, plate, 1.8);
        });
    }
    jobs.picture(F + "fight_b3", 76, 76, [](Canvas& c) {
        Path ring = Path().roundRect(2, 2, 72, 72, 9).roundRect(8, 8, 60, 60, 6);
        c.fill(ring, Paint::metal(0, 76, palette::gold));
        c.stroke(ring, rgb(0x2a0d08), 1.3);
    });

    // The three flags are independent: on picks the colour and glow, while pressed and locked
    // change the finished button.
    struct Auto {
        const char* name;
        bool on, pressed, locked;
    };
    for (const Auto& a : {Auto{"fight_auto1", false, false, false}, Auto{"fight_auto2", true, false, false},
                          Auto{"fight_auto1_e", false, true, false}, Auto{"fight_auto2_e", true, true, false},
                          Auto{"fight_auto3", false, false, true}}) {
        Auto state = a;
        jobs.picture(F + a.name, 80, 80, [=](Canvas& c) {
            Path rim = Path().circle(40, 39, 36), face = Path().circle(40, 39, 31);
            // The glow goes down first, so that the rim covers its inner part.
            if (state.on) c.glow(rim, rgb(0xffa22c), 5, 1.6);
            c.fill(rim, Paint::metal(3, 75, palette::gold));
            Colour colour = state.on ? rgb(0xc83a1c) : rgb(0x4a1a12);
            c.fill(face, Paint::radial({34, 28}, 50,
                                       {{0, colour.lighter(0.4)}, {0.6, colour}, {1, colour.darker(0.5)}}));
            word(c, {.text = "自动", .size = 29}, 40, 38);
            // These come after the lettering, so that the word darkens together with the metal.
            if (state.pressed) c.brighten(0.78);
            // The comma puts both calls under the one condition.
            if (state.locked) c.grey(1), c.brighten(0.7);
        });
    }

    jobs.picture(F + "fight_line", 170, 36, [](Canvas& c) {
        Path box = Path().roundRect(14, 4, 152, 27, 13);
        c.fill(box, rgb(0x1a0a08).with(0.82));
        c.stroke(box, palette::gold.with(0.8), 1.4);
    });
    jobs.picture(F + "fight_score", 40, 40, [](Canvas& c) { kit::seal(c, 20, 20, 32, "分"); });
    // Takes jobs by reference, as it is called just within this function, while the drawing inside
    // copies its text and colours.
    auto words = [&](const std::string& path, int w, int h, const std::string& text, Colour top, Colour bottom,
                     Colour rim) {
        jobs.picture(path, w, h, [=](Canvas& c) { shout(c, text, top, bottom, rim); });
    };
    const Colour fire = rgb(0xffd24a), ember = rgb(0xf0501c), dark = rgb(0x3a0804), cold = rgb(0xbfe8ff),
                 sea = rgb(0x2f8ae0), night = rgb(0x061c3a), pale = rgb(0xf4ead6), grey = rgb(0xa89888),
                 ink = rgb(0x1a100c);
    words(F + "fight_dead", 90, 40, "阵亡", rgb(0xff8a70), rgb(0xd02a18), dark);
    words(F + "fight_c", 110, 46, "换将", fire, ember, dark);
    words(F + "timeup", 360, 100, "时间到", fire, ember, dark);
    jobs.picture(F + "fight_vs_2", 170, 110, [](Canvas& c) {
        kit::rays(c, 85, 55, 84, 20, rgb(0xff9a2c).with(0.55), 3);
        word(c,
             {.text = "VS",
              .size = 92,
              .top = rgb(0xffe07a),
              .bottom = rgb(0xe03a14),
              .rim = rgb(0x3a0804),
              .glow = rgb(0xff7a1c).with(0.8)},
             85, 52);
    });
    jobs.picture(F + "mf_box_shadow", 60, 18, [](Canvas& c) {
        // Flattens a round shadow into an ellipse: the centre at 30 lands on 30 * 0.3 = 9, the
        // middle of the 18 high picture, and the radius of 29 becomes 8.7, which just fits.
        c.scale(1, 0.3);
        c.fill(Path().circle(30, 30, 29), Paint::radial({30, 30}, 29,
                                                        {{0, palette::black.with(0.6)},
                                                         {0.6, palette::black.with(0.35)},
                                                         {1, palette::black.with(0)}}));
    });
    // Paired by index with signs below, so an entry added to one needs its partner in the other
    // and a higher loop bound.
    const char* waves[] = {"fight_w1", "fight_w2", "fight_w3", "fight_s"};
    const char* signs[] = {"1", "2", "3", "/"};
    for (int i = 0; i < 4; i++)
        jobs.picture(F + waves[i], 24, 40, [sign = std::string(signs[i])](Canvas& c) {
            word(c, {.text = sign, .size = 33}, 12, 20);
        });

    struct Call {
        const char *name, *text;
    };
    // Each call gets two pictures, the name ending in 1 for the fiery colours and in 2 for the
    // cold ones. "mainyi" and "mianyi" are separate files with the same word.
    for (const Call& call :
         {Call{"fight_crit", "暴击"}, Call{"mana", "怒气"}, Call{"shanbi", "闪避"}, Call{"wmianyi", "物免"},
          Call{"fmianyi", "法免"}, Call{"mainyi", "免疫"}, Call{"mianyi", "免疫"}})
        for (int side : {1, 2})
            words(F + call.name + std::to_string(side), 110, 44, call.text, side == 1 ? fire : cold,
                  side == 1 ? ember : sea, side == 1 ? dark : night);
    words(F + "xishou", 110, 44, "吸收", rgb(0xe0d0ff), rgb(0x8a4ae0), rgb(0x1c0a3a));

    const std::string B = "image/animation/buff/";
    words(B + "fly/buff1_all", 140, 40, "多重增益", fire, rgb(0xf0902a), dark);
    words(B + "fly/buff2_all", 140, 40, "多重减益", cold, rgb(0x6a7ae0), night);
    struct Effect {
        const char *name, *text;
        bool good;
    };
    // The flag picks the whole colour set: green for a help, pale and grey for a harm. On 60 by 26
    // the height sets the size of these two-character words, 26 * 0.84 = 21.84.
    for (const Effect& e :
         {Effect{"sx", "嗜血", true}, Effect{"zm", "缜密", true}, Effect{"zh", "智慧", true},
          Effect{"zf", "祝福", true}, Effect{"xx", "吸血", true}, Effect{"jdbm", "抗性", true},
          Effect{"jmb", "法暴", true}, Effect{"bmz", "必中", true}, Effect{"jiashang", "加伤", true},
          Effect{"js", "减伤", true}, Effect{"xr", "虚弱", false}, Effect{"wl", "无力", false},
          Effect{"cd", "迟钝", false}, Effect{"pj", "疲倦", false}, Effect{"yb", "愚笨", false},
          Effect{"xy", "眩晕", false}, Effect{"fy", "封印", false}, Effect{"jianhq", "减怒", false}})
        words(B + "txt/" + e.name, 60, 26, e.text, e.good ? rgb(0xf0ffb0) : pale, e.good ? rgb(0x6ac83a) : grey,
              e.good ? rgb(0x0c2408) : ink);
});
} // namespace
