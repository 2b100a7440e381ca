#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/scenes/Places.h"
#include "art/ui/Cast.h"
#include "art/ui/Look.h"

#include <algorithm>
#include <cmath>

using namespace look;

// Campaign: choosing a stage, encounters on the way, and what comes after a battle.
namespace {
const std::string C = "image/common/", S = C + "choseLevel/", T = C + "trigger/", B = C + "balance/";
const Colour Red = rgb(0xc23b2a);

void chain(Canvas& c, Point a, Point b) {
    int links = int(std::hypot(b.x - a.x, b.y - a.y) / 15);
    double angle = std::atan2(b.y - a.y, b.x - a.x) * 57.2958;
    for (int i = 0; i <= links; i++) {
        double t = double(i) / links;
        Path link = (i % 2 ? Path().roundRect(-10, -2.4, 20, 4.8, 2.4) : Path().ellipse(0, 0, 10, 6.4))
                        .turned(angle)
                        .moved(a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t);
        c.stroke(link, rgb(0x120a08), 7);
        c.stroke(link, rgb(0xa8b0b8), 3.6);
        c.stroke(link.moved(-0.6, -1), rgb(0xf0f4f8), 1.2);
    }
}

// On a lake, its feet in the waves.
void drifting(Canvas& c, double size, const std::function<void(Canvas&)>& chest) {
    double x = c.width() / 2.0, y = c.height() / 2.0 - 4;
    emblem(c, x, y, size, chest, -3);
    c.erase(Path().rect(0, y + size * 0.36, c.width(), c.height()));
    Canvas water(c.width(), c.height());
    water.move(x, y + size * 0.08);
    water.scale(c.width() * 0.0098, size * 0.0094);
    things::waves(water);
    double foot = c.height() * 0.97;
    water.shade([=](int, int row, Colour old) { // further down the lake goes on
        return old.with(old.a * std::clamp((foot - row) / (foot * 0.1), 0.0, 1.0));
    });
    c.draw(water, 0, 0);
}

void choosing(Jobs& jobs, const Cast& cast) {
    jobs.picture(S + "level_b_chose_ind", 150, 110, [](Canvas& c) {
        c.move(75, 55);
        c.scale(1, 0.54); // so flat that it leaves the town's name free
        Path ring = Path().circle(0, 0, 66).circle(0, 0, 56);
        c.glow(ring, rgb(0xffa22c), 9, 2.6);
        c.fill(ring, rgb(0xfff0b4));
    });
    jobs.picture(S + "level_n_chose_ind", 40, 48, [](Canvas& c) {
        Path arrow = Path().polygon({{14, 3}, {26, 3}, {26, 22}, {36, 22}, {20, 44}, {4, 22}, {14, 22}});
        c.glow(arrow, rgb(0xffa22c), 3, 1.5);
        c.stroke(arrow, rgb(0x2a0d08), 3.4);
        c.fill(arrow, Paint::vertical(3, 44, palette::brightGold, rgb(0xe0701c)));
    });
    jobs.picture(S + "btn_chapter_open_normal", 196, 496, [](Canvas& c) {
        // A hanging scroll banner.
        Path cloth = Path().polygon({{16, 22}, {180, 22}, {180, 440}, {98, 480}, {16, 440}});
        c.shadow(cloth, 6, 4);
        c.fill(cloth, Paint::vertical(22, 480, rgb(0xa83422), rgb(0x4a120c)));
        c.push();
        c.clip(cloth);
        for (double x : {48.0, 98.0, 148.0})
            c.fill(Path().brush({{x, 20}, {x + 7, 240}, {x - 5, 480}}, {7, 18, 9}), palette::black.with(0.14));
        kit::ridge(c, 420, 150, rgb(0x32100c), 8);
        kit::cloud(c, 98, 330, 150, palette::gold.with(0.5), 4);
        c.pop();
        c.stroke(Path().polygon({{24, 30}, {172, 30}, {172, 435}, {98, 470}, {24, 435}}), palette::gold, 2.4);
        Path rod = Path().roundRect(4, 8, 188, 20, 9);
        c.fill(rod, Paint::metal(8, 28, palette::gold));
        c.stroke(rod, rgb(0x3a1c0a), 1.4);
    });
    jobs.picture(S + "btn_chapter_lock_normal", 196, 200, [](Canvas& c) {
        chain(c, {8, 26}, {188, 174}), chain(c, {188, 26}, {8, 174});
        emblem(c, 98, 98, 88, [](Canvas& e) { things::padlock(e, rgb(0xc08a3e)); });
    });
    struct Commander {
        const char* name;
        int chapter; // whose land lies behind him
    };
    // The stages' table counts them from 1.
    const Commander commanders[] = {
        {"liubei", 1},    {"dongzhuo", 2}, {"lvbu", 2},       {"caocao", 4},     {"zhouyu", 4},
        {"xiahd", 3},     {"menghuo", 7},  {"luxun", 8},      {"simayi", 6},     {"zhurong", 7},
        {"zhangjiao", 1}, {"weiyan", 1},   {"xushu", 1},      {"yuji", 1},       {"zhangbao", 1},
        {"zhangzhao", 1}, {"huanggai", 1}, {"lusu", 2},       {"zhangfei", 2},   {"taisc", 2},
        {"xiaoqiao", 2},  {"jiaxu", 2},    {"diaochan", 2},   {"dianwei", 3},    {"xunyu", 3},
        {"xuchu", 3},     {"guojia", 3},   {"zhenji", 3},     {"guanyu", 4},     {"zhaoyun", 4},
        {"sunquan", 4},   {"daqiao", 4},   {"zhugeliang", 4}, {"huangzhong", 5}, {"machao", 5},
        {"fazheng", 5},   {"pangtong", 5}, {"huatuo", 5},     {"jiangwei", 5},   {"sunsx", 8},
        {"zuoci", 10}};
    int card = 0;
    for (const Commander& commander : commanders) {
        Hero hero = cast.at(commander.name);
        jobs.picture(
            S + "btn_elite_" + std::to_string(++card) + "_normal", 175, 364,
            [=](Canvas& c) {
                Path card = Path().roundRect(5, 4, 165, 354, 9);
                c.shadow(card, 4, 3);
                c.push();
                c.clip(card);
                places::card(c, "chapter_" + std::to_string(commander.chapter), 236);
                c.push();
                c.move(84, 372);
                c.scale(1.9, 1.9);
                body::draw(c, hero, stance(hero));
                c.pop();
                c.fill(Path().rect(0, 250, 175, 110),
                       Paint::vertical(250, 358, palette::clear, rgb(0x140605).with(0.9)));
                c.pop();
                kit::goldLine(c, card, 3);
            },
            hero.line);
    }
    button(jobs, S + "btn_chapter", 178, 81, [](Canvas& c) { plate(c, {0, 0, 178, 81}, Tone::Lacquer, 10); });
    for (auto& [name, text, colour] : {std::tuple{"country_capture", "已占", rgb(0x2f8a4a)},
                                       std::tuple{"country_not_capture", "未占", rgb(0x8a5040)},
                                       std::tuple{"country_info", "军情", rgb(0x2f5f9f)}}) {
        std::string label = text;
        Colour k = colour;
        jobs.picture(S + name, 90, 80, [=](Canvas& c) { kit::seal(c, 45, 40, 64, label, k); });
    }
}

void encounters(Jobs& jobs, const Cast& cast) {
    const char* kinds[] = {"漂流宝箱", "三个宝箱", "神秘礼包", "英雄来投"};
    for (int i = 0; i < 4; i++)
        jobs.picture(T + "type" + std::to_string(i + 1), 120, 36, [text = std::string(kinds[i])](Canvas& c) {
            word(c, {.text = text, .size = 26}, 60, 18);
        });
    jobs.picture(T + "item1", 300, 240, [](Canvas& c) {
        drifting(c, 216, [](Canvas& e) {
            things::chest(e, rgb(0xb5702c), palette::gold);
            emblem(e, 0, 0, 46, [](Canvas& s) {
                chain(s, {-108, -54}, {104, 52}), chain(s, {108, -54}, {-104, 52});
            });
        });
    });
    jobs.picture(T + "item1a", 300, 240, [](Canvas& c) {
        kit::rays(c, 150, 104, 148, 24, rgb(0xffc84a).with(0.8));
        drifting(c, 216, [](Canvas& e) { things::chest(e, rgb(0xb5702c), palette::gold, true); });
    });
    jobs.picture(T + "item1b", 300, 240, [](Canvas& c) {
        drifting(c, 216, [](Canvas& e) { things::chest(e, rgb(0xb5702c), palette::gold); });
    });
    jobs.picture(T + "item2", 220, 180, [](Canvas& c) {
        drifting(c, 168, [](Canvas& e) { things::chest(e, rgb(0x6a7a8a), rgb(0xd8e0e8)); });
    });
    jobs.picture(T + "item2a", 220, 180, [](Canvas& c) {
        drifting(c, 168, [](Canvas& e) { things::chest(e, rgb(0x6a7a8a), rgb(0xd8e0e8), true); });
    });
    // Nobody stands at the inn: whoever did would pass for the hero who is offered there.
    jobs.picture(T + "bg1.jpg", 800, 400, [](Canvas& c) {
        places::inn(c);
        c.innerShadow(c.whole(), 40, 0, palette::black.with(0.6));
    });
    Hero pedlar = cast.at("zuoci");
    jobs.picture(
        T + "bg2.jpg", 800, 400,
        [pedlar](Canvas& c) {
            places::marketRoad(c);
            figure(c, pedlar, 420, 376, 250);
            emblem(c, 560, 334, 84, [](Canvas& e) { things::sack(e); });
            emblem(c, 292, 340, 76, [](Canvas& e) { things::chest(e, rgb(0x8a4a24), palette::gold, true); });
            c.innerShadow(c.whole(), 40, 0, palette::black.with(0.6));
        },
        pedlar.line);
}

void afterBattle(Jobs& jobs) {
    for (bool won : {true, false}) {
        jobs.picture(B + (won ? "success_light" : "fail_light"), 320, 320, [=](Canvas& c) {
            kit::rays(c, 160, 160, 159, 24, (won ? rgb(0xffb83a) : rgb(0x9aa8b8)).with(0.85), 7);
        });
    }
    jobs.picture(B + "prize_star_bg", 130, 124, [](Canvas& c) {
        Path five = Path().star(65, 66, 60, 27);
        c.fill(five, rgb(0x140806).with(0.85));
        c.innerShadow(five, 8, 3);
        kit::goldLine(c, five, 3);
    });
    jobs.picture(B + "prize_star", 130, 124, [](Canvas& c) {
        c.glow(Path().star(65, 64, 52, 24), rgb(0xffb03a).with(0.8), 8, 1.4);
        emblem(c, 65, 63, 120, [](Canvas& e) { things::star(e, rgb(0xf7bf3a)); });
    });
    jobs.picture(B + "team_bg", 660, 72, [](Canvas& c) {
        // A band in the lower part, where the row's values stand.
        const Colour red = rgb(0x42180f).with(0.9), gold = palette::gold;
        c.fill(Path().rect(0, 24, 660, 46),
               Paint::linear({0, 0}, {660, 0}, {{0, red.with(0)}, {0.2, red}, {0.8, red}, {1, red.with(0)}}));
        c.stroke(Path().moveTo(0, 24).lineTo(660, 24).moveTo(0, 70).lineTo(660, 70),
                 Paint::linear({0, 0}, {660, 0}, {{0, gold.with(0)}, {0.5, gold}, {1, gold.with(0)}}), 1.5);
    });
    jobs.picture(B + "mf_score_bg", 380, 90, [](Canvas& c) { plate(c, {0, 0, 380, 90}, Tone::Lacquer, 13); });
    for (int i : {1, 2})
        jobs.picture(B + "prize_bg_" + std::to_string(i), 640, 150, [=](Canvas& c) {
            Path tray = Path().notched(4, 4, 632, 138, 14);
            c.shadow(tray, 3, 2);
            c.fill(tray, Paint::vertical(4, 142, i == 1 ? rgb(0x5a2014).with(0.95) : rgb(0x2c3038).with(0.95),
                                         i == 1 ? rgb(0x24100a).with(0.95) : rgb(0x14161a).with(0.95)));
            c.innerShadow(tray, 8, 2);
            kit::goldLine(c, tray, 2);
        });

    const Colour cold = rgb(0xe0e8f0), steel = rgb(0x7a8a9a), night = rgb(0x10161c);
    auto heading = [&](const std::string& name, int w, int h, const std::string& text, double size, bool glad) {
        jobs.picture(B + name, w, h, [=](Canvas& c) {
            Word letters{.text = text, .size = size};
            if (!glad)
                letters.top = cold, letters.bottom = steel, letters.rim = night,
                letters.glow = rgb(0x5a7a9a).with(0.4);
            word(c, letters, w / 2.0, h / 2.0);
        });
    };
    heading("fight_fail", 420, 110, "战斗失败", 88, false);
    heading("title_success", 420, 110, "胜 利", 93, true);
    heading("title_fail", 420, 110, "失 败", 93, false);
    heading("fight_end", 420, 110, "战斗结束", 88, true);
    heading("icon_fight_success", 420, 110, "胜", 93, true);
    heading("icon_fight_fail", 420, 110, "败", 93, false);
    heading("balance_prize", 150, 36, "战利品", 29, true);
    heading("balance_prize_extra", 150, 36, "额外奖励", 29, true);
    for (int i : {1, 2})
        jobs.picture(B + "fail_view_" + std::to_string(i), 330, 240, [=](Canvas& c) {
            if (i == 1)
                emblem(c, 165, 96, 140, [](Canvas& e) { things::anvil(e); });
            else
                emblem(c, 165, 96, 140, [](Canvas& e) { weapons::helmet(e, 5, Red); });
            word(c, {.text = i == 1 ? "升级装备" : "提升武将", .size = 36}, 165, 196);
        });
    for (auto& [name, text, glad] :
         {std::tuple{"label_success", "当前排名", true}, std::tuple{"label_fail", "排名不变", false},
          std::tuple{"label_score", "得分", true}, std::tuple{"label_tax_done", "征收完成", true},
          std::tuple{"label_ore_fail", "占领失败", false}, std::tuple{"label_ore_success_1", "成功击破", true},
          std::tuple{"label_ore_success_2", "获得", true}, std::tuple{"label_ore_success_3", "防守点!", true},
          std::tuple{"my_heros", "我方", true}, std::tuple{"enemy_heros", "敌方", false}}) {
        Word letters{.text = text, .size = 27};
        if (!glad)
            letters.top = cold, letters.bottom = steel, letters.rim = night, letters.glow = palette::clear;
        wordPicture(jobs, B + name, letters, 34);
    }
    const char* numbers[] = {"一", "二", "三", "四", "五", "六", "七", "八", "九", "十"};
    for (int i = 0; i < 10; i++)
        heading("wipe_" + std::to_string(i + 1), 110, 40, std::string("第") + numbers[i] + "次", 31, true);
    heading("wipe_extra", 110, 40, "额外奖励", 25, true);
}

const Family stages(__FILE__, [](Jobs& jobs) {
    Cast cast = readCast(jobs);
    choosing(jobs, cast);
    encounters(jobs, cast);
    afterBattle(jobs);
});
} // namespace
