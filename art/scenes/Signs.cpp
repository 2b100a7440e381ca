#include "art/Art.h"
#include "art/emblem/Beasts.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/scenes/Town.h"
#include "art/ui/Look.h"

// What names the parts of the game: boards before the houses of the town, and the emblems of its systems.
namespace {
const std::string S = "image/scene/";

enum class State { Normal, Selected, Disabled };

void board(Canvas& c, const std::string& text, State state) {
    Canvas sign(c.width(), c.height());
    bool lit = state == State::Selected;
    double size = text.size() > 12 ? 21 : text.size() > 9 ? 24 : 26;
    look::plate(sign, {2, 2, c.width() - 4.0, c.height() - 3.0},
                lit ? look::Tone::Vermilion : look::Tone::Lacquer, 8);
    Path letters = Path::text(text, size).moved(c.width() / 2.0, c.height() / 2.0 - 1);
    if (lit) sign.glow(letters, rgb(0xffd060), 5, 2);
    sign.stroke(letters, rgb(0x200a06), 4);
    sign.fill(letters,
              Paint::vertical(8, 32, lit ? rgb(0xffffff) : rgb(0xfff8dc), lit ? rgb(0xffe070) : rgb(0xffce70)));
    if (state == State::Disabled) sign.grey(0.95), sign.brighten(0.72);
    c.draw(sign, 0, 0);
}

void titles(Jobs& jobs, const std::string& key, const std::string& text, bool house) {
    auto one = [&](const char* ending, State state) {
        jobs.picture(
            S + "title_" + key + ending, 130, 40, [=](Canvas& c) { board(c, text, state); }, text);
    };
    one("_normal", State::Normal);
    one("_selected", State::Selected);
    if (house) one("_disabled", State::Disabled);
}

struct System {
    const char* key;
    const char* name; // empty: a house of the town has the board already
    void (*emblem)(Canvas&);
};

const System Systems[] = {
    {"zhp", "", [](Canvas& c) { things::sack(c, rgb(0xc23b2a), "货"); }},
    {"hs", "", [](Canvas& c) { things::lantern(c, rgb(0x8a4ac8)); }},
    {"hero", "武将", [](Canvas& c) { weapons::helmet(c, 3, rgb(0xc23b2a)); }},
    {"trigger", "奇遇", [](Canvas& c) { things::bottle(c); }},
    {"daily", "日常", [](Canvas& c) { things::scroll(c, rgb(0xc23b2a)); }},
    {"equip", "装备", [](Canvas& c) { weapons::armour(c, 3, rgb(0xc23b2a)); }},
    {"shenbing", "神兵", [](Canvas& c) { weapons::divine(c, 4, rgb(0xc23b2a)); }},
    {"manor", "", [](Canvas& c) { things::flag(c, rgb(0x3c6fb0), "领"); }},
    {"train", "训练", [](Canvas& c) { things::gourd(c, rgb(0xd88a34)); }},
    {"arena", "", [](Canvas& c) { things::drum(c); }},
    {"fame", "", [](Canvas& c) { things::crown(c); }},
    {"destiny", "天命", [](Canvas& c) { things::taiji(c); }},
    {"ring", "擂台", [](Canvas& c) { things::arena(c, rgb(0xc23b2a)); }},
    {"jgy", "机关营", [](Canvas& c) { things::dummy(c); }},
    {"gang", "军团", [](Canvas& c) { beasts::head(c, "tiger"); }},
    {"fumo", "附魔", [](Canvas& c) { things::crystal(c, rgb(0x9a5ae0), 2); }},
    {"bgz", "八卦阵", [](Canvas& c) { things::trigrams(c); }},
    {"tower", "", [](Canvas& c) { things::tower(c, rgb(0x3f8a7a)); }},
    {"ore", "", [](Canvas& c) { things::moneyTree(c); }},
    {"bw", "", [](Canvas& c) { things::jade(c, rgb(0x4fb08a)); }},
};

void medallion(Canvas& c, void (*emblem)(Canvas&)) {
    Path disc = Path().circle(50, 50, 45);
    c.shadow(disc, 3, 2);
    look::litSilk(c, disc);
    c.glow(Path().circle(50, 50, 18), rgb(0xff9a3c).with(0.4), 14, 1);
    look::emblem(c, 50, 50, 66, emblem);
    kit::goldLine(c, disc, 3.4);
    c.stroke(Path().circle(50, 50, 40.5), palette::gold.with(0.4), 1);
}

const Family signs(__FILE__, [](Jobs& jobs) {
    for (const Plot& house : Plots) titles(jobs, house.key, house.name, true);
    for (const System& system : Systems) {
        if (*system.name) titles(jobs, system.key, system.name, false);
        jobs.picture(S + "icon_" + system.key, 100, 100, [=](Canvas& c) { medallion(c, system.emblem); });
    }
});
} // namespace
