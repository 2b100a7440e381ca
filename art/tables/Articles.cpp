#include "art/tables/Families.h"
#include "art/tables/TableFile.h"

#include <array>

namespace {

struct Slot {
    const char* column;
    const char* title;
};
constexpr std::array<Slot, 5> Slots{{{"skillA", "主动技"},
                                     {"skillB", "技能二"},
                                     {"skillC", "技能三"},
                                     {"skillD", "技能四"},
                                     {"skillE", "宝物技"}}};

/// "蜀·聚气型：" and what the hero's attribute page says.
std::string role(const RuleFile& heroes, const Value& hero) {
    constexpr std::array<const char*, 4> Camps{"魏", "蜀", "吴", "群雄"};
    constexpr std::array<const char*, 3> Classes{"聚气型", "均衡型", "强攻型"};
    auto nameIn = [&](const auto& names, const char* column) {
        return std::string(names[heroes.choice(hero, column, names.size())]);
    };
    return nameIn(Camps, "camp") + "·" + nameIn(Classes, "spacial") + "：" +
           heroes.cell(hero, "descs1").text() + heroes.cell(hero, "descs2").text();
}

} // namespace

void makeArticles(const Places& places) {
    RuleFile words(places.rules / "articles.json");
    RuleFile heroes(places.tables / "s_hero.json"), skills(places.tables / "s_skill.json");
    TableFile articles("first", "keyId descs");
    for (auto& told : words.rows()) {
        auto& hero = heroes.row(told[0].toInt());
        std::string article = words.cell(told, "story").text() + "\r\n\r\n" + role(heroes, hero);
        for (auto& slot : Slots) {
            auto& skill = skills.row(heroes.cell(hero, slot.column).toInt());
            article += std::string("\r\n\r\n") + slot.title + "【" + skills.cell(skill, "skillName").text() +
                       "】\r\n" + skills.cell(skill, "descs").text() + "\r\n点评：" +
                       words.cell(told, slot.column).text();
        }
        articles.add({told[0], article});
    }
    articles.save(places.out, "c_encyc_hero");
}
