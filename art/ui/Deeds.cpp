#include "art/Table.h"
#include "art/emblem/Beasts.h"
#include "art/emblem/Crest.h"
#include "art/emblem/Gems.h"
#include "art/emblem/Stuffs.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/ui/Look.h"

#include <map>
#include <set>

using namespace look;
using namespace things;

// Crests of gangs and the pictures of tasks, daily goals and achievements.
namespace {
using Sign = std::function<void(Canvas&)>;
const Colour Red = rgb(0xc23b2a), Blue = rgb(0x2f6fb0), Green = rgb(0x3f8a54);

Sign crossed(Sign one, Sign other) {
    return [=](Canvas& c) {
        emblem(c, 0, 0, 104, one, 42);
        emblem(c, 0, 0, 104, other, -42);
    };
}
Sign sword(int style = 2) {
    return [=](Canvas& c) { weapons::sword(c, style, Red); };
}
Sign aslant(Sign one) {
    return [=](Canvas& c) { emblem(c, 0, 0, 112, one, 40); };
}

// A round lacquer ground with a gold rim, so that the pictures of one list sit in line.
void medallion(Canvas& c, Colour colour, const Sign& sign) {
    double w = c.width(), r = w / 2 - 4;
    Path rim = Path().circle(w / 2, w / 2 - 1, r), face = Path().circle(w / 2, w / 2 - 1, r - w * 0.045);
    c.shadow(rim, 3, 2);
    c.fill(rim, Paint::metal(0, w, palette::gold));
    c.fill(face, Paint::radial({w * 0.5, w * 0.4}, w * 0.62,
                               {{0, colour.lighter(0.42)}, {0.5, colour}, {1, colour.darker(0.65)}}));
    c.push();
    c.clip(face);
    kit::rays(c, w / 2, w / 2, w * 0.5, 18, colour.lighter(0.6).with(0.2), 4);
    c.pop();
    c.innerShadow(face, 6, 2);
    emblem(c, w / 2, w / 2 - 1, w * 0.68, sign);
}

const Family deeds(__FILE__, [](Jobs& jobs) {
    auto beast = [](const char* name) { return Sign([=](Canvas& c) { beasts::head(c, name); }); };
    const std::vector<Sign> crests{
        beast("dragon"),
        beast("tiger"),
        beast("phoenix"),
        beast("lion"),
        beast("wolf"),
        beast("eagle"),
        beast("bear"),
        beast("qilin"),
        beast("turtle"),
        [](Canvas& c) {
            Gem{0, "horse", "vermilion", ""}.draw(c);
        },
        beast("snake"),
        beast("cow"),
        crossed(sword(2), sword(2)),
        crossed([](Canvas& c) { weapons::spear(c, 1, Red); }, [](Canvas& c) { weapons::halberd(c, 1, Red); }),
        [](Canvas& c) { weapons::bow(c, 1, Red); },
        crossed([](Canvas& c) { weapons::axe(c, 1, Red); }, [](Canvas& c) { weapons::axe(c, 1, Red); }),
        [](Canvas& c) { taiji(c); },
        [](Canvas& c) { crown(c); },
        [](Canvas& c) { soul(c, rgb(0xf06a2a)); },
        [](Canvas& c) { lotus(c, rgb(0xe88a9a)); }};
    const Colour fields[] = {rgb(0x7a1c14), rgb(0x1f3f6f), rgb(0x1f5a3a), rgb(0x5a2a70), rgb(0x2a2422)};
    for (size_t i = 0; i < crests.size(); i++)
        jobs.picture("image/gangIcon/" + std::to_string(i + 1), 140, 140,
                     [=, sign = crests[i], field = fields[i % 5]](Canvas& c) {
                         c.shadow(Path().circle(70, 69, 60), 5, 3);
                         emblem(c, 70, 69, 136, [&](Canvas& e) {
                             crest(e, int(i % 3), field, i % 4 == 3 ? rgb(0xb9c3cc) : palette::gold);
                         });
                         emblem(c, 70, 69, 84, sign);
                     });

    auto picture = [&](const std::string& path, int size, Colour colour, Sign sign) {
        jobs.picture(path, size, size, [=](Canvas& c) { medallion(c, colour, sign); });
    };
    const Colour lacquer = rgb(0x7a2a1a), ink = rgb(0x2c4a6f), moss = rgb(0x2f6045), plum = rgb(0x5f3a78),
                 bronze = rgb(0x7a5a2a);

    std::map<std::string, Sign> tasks{{"task_5", [](Canvas& c) { flag(c, Red, "将"); }},
                                      {"task_7", [](Canvas& c) { stamp(c, Green); }}};
    std::set<std::string> names{"task_5", "task_7"};
    for (const Row& row : readTable(jobs.resources(), "s_task"))
        if (!row.at("asset").empty()) names.insert(row.at("asset"));
    for (auto& name : names)
        picture("image/task/" + name, 110, name == "task_7" ? ink : lacquer,
                tasks.count(name) ? tasks.at(name) : Sign([](Canvas& c) { scroll(c, Red); }));

    Sign fight = crossed(sword(3), sword(3)), grain = [](Canvas&c) { sack(c); };
    const std::vector<std::pair<Colour, Sign>> goals{{lacquer, fight},
                                                     {plum, fight},
                                                     {bronze, [](Canvas& c) { dummy(c); }},
                                                     {ink, [](Canvas& c) { book(c, Blue); }},
                                                     {lacquer, [](Canvas& c) { arena(c, rgb(0x9a8a78)); }},
                                                     {moss, [](Canvas& c) { tower(c, rgb(0x34404a)); }},
                                                     {ink, [](Canvas& c) { trigrams(c); }},
                                                     {bronze, grain},
                                                     {bronze, grain},
                                                     {lacquer, [](Canvas& c) { weapons::helmet(c, 4, Red); }},
                                                     {lacquer, [](Canvas& c) { coin(c, rgb(0xe0a040)); }},
                                                     {moss, grain},
                                                     {plum, [](Canvas& c) { card(c, Red, "月"); }},
                                                     {plum, [](Canvas& c) { crystal(c, rgb(0x6aa8f0)); }},
                                                     {moss, [](Canvas& c) { tent(c, rgb(0xd8b880)); }},
                                                     {bronze, [](Canvas& c) { tablet(c, palette::gold); }},
                                                     {bronze, grain},
                                                     {lacquer, [](Canvas& c) { drum(c); }},
                                                     {ink, [](Canvas& c) { pill(c, Green); }},
                                                     {ink, [](Canvas& c) { anvil(c); }},
                                                     {moss, [](Canvas& c) { flag(c, Red, "领"); }},
                                                     {plum, [](Canvas& c) { star(c, palette::gold); }}};
    for (size_t i = 0; i < goals.size(); i++)
        picture("image/activity/activity_" + std::to_string(i + 1), 110, goals[i].first, goals[i].second);

    const std::map<std::string, std::pair<Colour, Sign>> feats{
        {"101", {lacquer, [](Canvas& c) { coin(c, rgb(0xe0a040)); }}},
        {"102", {ink, fight}},
        {"103", {moss, [](Canvas& c) { tower(c, rgb(0x34404a)); }}},
        {"104", {plum, aslant([](Canvas& c) { weapons::halberd(c, 7, Red); })}},
        {"105", {lacquer, [](Canvas& c) { medal(c, palette::gold, "胜"); }}},
        {"106", {ink, [](Canvas& c) { weapons::shield(c, Red, rgb(0xb9c3cc)); }}},
        {"107", {bronze, [](Canvas& c) { sheet(c, palette::paper, "征"); }}},
        {"108", {bronze, [](Canvas& c) { sack(c, rgb(0xc99a5c), "商"); }}},
        {"109", {moss, [](Canvas& c) { chest(c, rgb(0x8a4a24), palette::gold, true); }}},
        {"110", {lacquer, [](Canvas& c) { pouch(c, Red); }}},
        {"201", {bronze, grain}},
        {"202", {lacquer, [](Canvas& c) { weapons::armour(c, 5, Red); }}},
        {"203", {plum, [](Canvas& c) { diamond(c); }}},
        {"204", {lacquer, [](Canvas& c) { crown(c); }}},
        {"205", {moss, [](Canvas& c) { flag(c, Green, "团"); }}},
        {"206", {ink, [](Canvas& c) { stuffs::lamp(c); }}},
        {"301", {palette::kingdom(1).darker(0.2), [](Canvas& c) { flag(c, palette::kingdom(1), "魏"); }}},
        {"302", {palette::kingdom(2).darker(0.2), [](Canvas& c) { flag(c, palette::kingdom(2), "蜀"); }}},
        {"303", {palette::kingdom(3).darker(0.2), [](Canvas& c) { flag(c, palette::kingdom(3), "吴"); }}},
        {"304",
         {palette::kingdom(4).darker(0.3), [](Canvas& c) { flag(c, palette::kingdom(4).darker(0.2), "群"); }}},
        {"305", {lacquer, [](Canvas& c) { stuffs::cup(c, rgb(0xb88a4a)); }}},
        {"306", {plum, [](Canvas& c) { stamp(c, Green); }}},
        {"307", {bronze, [](Canvas& c) { arena(c, rgb(0x9a8a78)); }}}};
    names.clear();
    for (const Row& row : readTable(jobs.resources(), "s_achievement"))
        if (!row.at("pic").empty()) names.insert(row.at("pic"));
    for (auto& name : names) {
        auto found = feats.find(name.substr(name.rfind('_') + 1));
        if (found != feats.end())
            picture("image/achievement/" + name, 150, found->second.first, found->second.second);
        else
            picture("image/achievement/" + name, 150, lacquer,
                    [](Canvas& c) { medal(c, palette::gold, "功"); });
    }
});
} // namespace
