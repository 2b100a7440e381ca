#include "art/tables/Families.h"
#include "art/tables/TableFile.h"

#include <algorithm>
#include <array>

namespace {
constexpr int SkillSlots = 4, MaxHeroLevel = 80, MaxWeaponLevel = 18;

int coinForLevel(int level) {
    if (level == 1) return 100;
    if (level < 10) return 500 * (level - 1);
    if (level <= 41) return 5000 + 1000 * (level - 10);
    return 36000 + 2000 * (level - 41);
}

void makePrices(const Places& places) {
    // The later slots open late and climb fewer levels; each of them costs more.
    constexpr std::array<double, SkillSlots> Shares{1, 1, 1.5, 2};
    constexpr std::array<int, SkillSlots> Levels{MaxHeroLevel, MaxHeroLevel, MaxHeroLevel - 20,
                                                 MaxHeroLevel - 40};
    TableFile prices("first", "keyId skillType skillLv cost");
    int key = 0;
    for (int slot = 1; slot <= SkillSlots; slot++)
        for (int level = 1; level < Levels[slot - 1]; level++)
            prices.add({++key, slot, level, coinForLevel(level) * Shares[slot - 1]});
    prices.save(places.out, "s_skill_up");
}

/// The main skill's formula with a divine weapon behind it.
Value::List strengthened(const RuleFile& formulas, const Value& formula, int64_t id, double power) {
    Value::List row = formula.items();
    row.resize(formulas.columns().size(), 0);
    row[0] = id;
    constexpr int Physical = 1, Magic = 2, Mixed = 5;
    auto strengthen = [&](std::initializer_list<const char*> columns) {
        for (size_t i = 0; i < row.size(); i++)
            for (const char* column : columns)
                if (formulas.columns()[i].text() == column) row[i] = row[i].toReal() * power;
    };
    switch (row[1].toInt()) {
    case Physical: strengthen({"c1", "c2", "e1", "e2"}); break;
    case Magic: strengthen({"c1", "c2", "d1", "d2"}); break;
    case Mixed: strengthen({"a1", "a2", "c1", "c2", "d1", "d2", "e1", "e2"}); break;
    default: strengthen({"a1", "a2"});
    }
    return row;
}

bool aimsAtEnemies(const RuleFile& buffs, const Value& buff) {
    constexpr int Debuff = 2, Lightning = 13;
    return buffs.cell(buff, "buffType").toInt() == Debuff ||
           buffs.cell(buff, "magicEffect").toInt() == Lightning;
}

void makeWeaponSkills(const Places& places) {
    RuleFile heroes(places.rules / "heroes.json"), skills(places.tables / "s_skill.json");
    RuleFile weapons(places.rules / "weapons.json"), formulas(places.rules / "formulas.json");
    RuleFile buffs(places.tables / "s_buffer.json");

    TableFile formulaTable("first", "formulaId formulaType a1 a2 b1 b2 c1 c2 d1 d2 e1 e2");
    for (auto& row : formulas.rows()) formulaTable.add(row.items());
    TableFile table("position",
                    "skillId heroId skillLv prob skillName skillType validType breakOther beBreak target "
                    "condition dmgHit dmgAmpCond dmgAmpFactor dmgFormula dmgCount skillTime actTime "
                    "breakTime hurtTime godTime godTime2 totalTime buffers bufferHitType bufferHitting asset");
    for (auto& hero : heroes.rows()) {
        if (heroes.cell(hero, "outfit").toInt() == 0) continue;
        int64_t heroId = hero[0].toInt();
        auto& skill = skills.row(heroId * 100 + 1);
        for (int level = 1; level <= MaxWeaponLevel; level++) {
            auto& weapon = weapons.row(level);
            int64_t id = 99990000 + heroId * 100 + level;
            Value::List row{id, heroId, level, weapons.cell(weapon, "prob"),
                            "神兵·" + skills.cell(skill, "skillName").text()};
            for (const char* column :
                 {"skillType", "validType",     "breakOther",    "beBreak",    "target",   "condition",
                  "dmgHit",    "dmgAmpCond",    "dmgAmpFactor",  "dmgFormula", "dmgCount", "skillTime",
                  "actTime",   "breakTime",     "hurtTime",      "godTime",    "godTime2", "totalTime",
                  "buffers",   "bufferHitType", "bufferHitting", "asset"})
                row.push_back(skills.cell(skill, column));
            constexpr size_t Formula = 14, Buffers = 23;
            if (int64_t formula = row[Formula].toInt()) {
                formulaTable.add(strengthened(formulas, formulas.row(formula), id,
                                              weapons.cell(weapon, "power").toReal() / 100));
                row[Formula] = id;
            } else {
                // A skill that only lays effects lays one more: a blessing on friends, a fetter on enemies.
                Value list = Value::parse(row[Buffers].text());
                list.push(weapons.cell(weapon, aimsAtEnemies(buffs, buffs.row(list[0].toInt())) ? "fetter"
                                                                                                : "blessing"));
                row[Buffers] = list.json();
            }
            table.add(row);
        }
    }
    table.save(places.out, "s_super_skill");
    formulaTable.save(places.out, "s_formula");
}
} // namespace

void makeSkills(const Places& places) {
    makePrices(places);
    makeWeaponSkills(places);
}
