#include "gamedata/items/BagKind.h"
#include "tables/DataBase.h"

#include <gtest/gtest.h>

#include <array>
#include <cstdio>
#include <set>

namespace {

/// How a cell names rows of another table.
enum class Form {
    Id,           // 5
    IdOrNone,     // 5, or 0 or an empty cell for nothing
    Ids,          // [5,6]
    FirstOfEach,  // [[5,...],[6,...]]
    SecondOfEach, // [[1,5,...],[2,6,...]]
    IdAndCount,   // [5,10], [0,0] for nothing
    Award,        // [type,id]
    Awards,       // [[type,id,count],...]
    LateAwards,   // [[x,type,id,count],...]
    AwardRecords  // [{"type":..,"item":..},...]
};

struct Reference {
    const char* table;
    std::vector<const char*> columns;
    Form form;
    /// A table, or a table's column where rows are not stored under that id.
    const char* target = "";
    const char* targetColumn = nullptr;
};

bool exists(const Reference& reference, const Value& id) {
    const Table& target = DataBase::table(reference.target);
    return reference.targetColumn ? bool(target.first(reference.targetColumn, id)) : bool(target.byId(id));
}

/// What an award's type and id stand for must be there; money and experience need no row.
bool awardExists(const Value& type, const Value& id) {
    constexpr int Material = 1, Prop = 2, Soul = 3, Piece = 4, Hero = 7, Gem = 13, Handbook = 14, Cream = 15;
    switch (type.toInt(-1)) {
    case Material:
    case Piece:
    case Handbook:
    case Cream: return bool(DataBase::table("s_meta").byId(id));
    case Prop: return bool(DataBase::table("s_prop").byId(id));
    case Soul:
    case Hero: return DataBase::table("s_hero").byId(id)["canGet"] == 0;
    case Gem: return bool(DataBase::table("s_gem").byId(id));
    default: return type.toInt(-1) >= 0;
    }
}

/// The first thing that a cell names in vain; empty when all of it exists.
std::string missing(const Reference& reference, const Value& cell) {
    if (reference.form == Form::Id || reference.form == Form::IdOrNone) {
        if (reference.form == Form::IdOrNone && (!cell || cell == 0)) return "";
        return exists(reference, cell) ? "" : cell.json();
    }
    if (!cell) return "";
    Value list = Value::parse(cell.text());
    if (!list.isList()) return "no list: " + cell.json();
    if (reference.form == Form::IdAndCount)
        return list[0] == 0 || exists(reference, list[0]) ? "" : list.json();
    if (reference.form == Form::Award)
        return list.size() == 0 || awardExists(list[0], list[1]) ? "" : list.json();
    for (auto& item : list.items()) {
        bool good = false;
        switch (reference.form) {
        case Form::Ids: good = exists(reference, item); break;
        case Form::FirstOfEach: good = exists(reference, item[0]); break;
        case Form::SecondOfEach: good = exists(reference, item[1]); break;
        case Form::Awards: good = awardExists(item[0], item[1]); break;
        case Form::LateAwards: good = awardExists(item[1], item[2]); break;
        case Form::AwardRecords: good = awardExists(item["type"], item["item"]); break;
        default: break;
        }
        if (!good) return item.json();
    }
    return "";
}

const std::vector<Reference> References{
    {"s_hero",
     {"skill", "skillA", "skillB", "skillC", "skillD", "skillE", "skillF"},
     Form::IdOrNone,
     "s_skill"},
    {"s_hero", {"equipA", "equipB", "equipC", "equipD", "spEquipA"}, Form::IdOrNone, "s_equip", "equipId"},
    {"s_hero", {"heroId"}, Form::Id, "s_hero_attr_factor"},
    {"s_hero", {"heroId"}, Form::Id, "s_hero_attr_star", "heroId"},
    {"s_hero", {"asset"}, Form::Id, "c_hero_view"},
    {"s_hero_solder", {"heroId"}, Form::Id, "s_hero"},
    {"s_hero_solder", {"solderId"}, Form::Id, "s_solder"},
    {"s_solder", {"solderCondition", "targe"}, Form::Ids, "s_hero"},
    {"s_solder", {"solderId"}, Form::Id, "s_hero_solder", "solderId"},
    {"s_foster_hero", {"heroId"}, Form::IdOrNone, "s_hero"},

    {"s_skill", {"dmgFormula"}, Form::IdOrNone, "s_formula"},
    {"s_skill", {"buffers"}, Form::Ids, "s_buffer"},
    {"s_skill", {"asset"}, Form::Id, "c_skill_view"},
    {"s_super_skill", {"heroId"}, Form::Id, "s_hero"},
    {"s_super_skill", {"dmgFormula"}, Form::IdOrNone, "s_formula"},
    {"s_super_skill", {"buffers"}, Form::Ids, "s_buffer"},
    {"s_super_skill", {"asset"}, Form::Id, "c_skill_view"},
    {"s_buffer", {"timeFormulaA", "timeFormulaB", "effectFormulaB"}, Form::IdOrNone, "s_formula"},
    {"s_buffer", {"relateSkill", "attachSkill"}, Form::IdOrNone, "s_skill"},
    {"s_buffer", {"impBuffId"}, Form::IdOrNone, "s_buffer"},
    {"c_party_buff", {"bufferId"}, Form::Id, "s_buffer"},

    {"s_equip", {"meta1", "meta2", "meta3", "meta4"}, Form::IdOrNone, "s_meta"},
    {"s_equip", {"attributes"}, Form::FirstOfEach, "s_attribute_desc"},
    {"s_refine", {"equipId"}, Form::Id, "s_equip", "equipId"},
    {"s_refine", {"attributes"}, Form::FirstOfEach, "s_attribute_desc"},
    {"s_imbue_attr", {"equipId"}, Form::IdOrNone, "s_equip", "equipId"},
    {"s_imbue_attr", {"attributeId"}, Form::Id, "s_attribute_desc"},
    {"s_meta", {"meta1", "meta2", "meta3", "meta4"}, Form::IdOrNone, "s_meta"},
    {"s_gem", {"heroId"}, Form::Id, "s_hero"},
    {"s_gem", {"attributes"}, Form::FirstOfEach, "s_attribute_desc"},
    {"s_gem_model", {"gemModelId"}, Form::IdOrNone, "s_meta"},
    {"s_gem_model", {"gemId"}, Form::IdOrNone, "s_gem", "gemId"},

    {"s_combat", {"combatId"}, Form::Id, "c_combat_view"},
    {"s_combat", {"sectionId"}, Form::Id, "s_section"},
    {"s_combat",
     {"group1", "group2", "group3", "sgroup1", "sgroup2", "sgroup3", "pgroup1", "pgroup2", "pgroup3"},
     Form::SecondOfEach,
     "s_hero"},
    {"s_combat", {"metaDrops", "eliteMetaDrops", "purgatoryMetaDrops"}, Form::FirstOfEach, "s_meta"},
    {"s_combat", {"heroDrops", "purgatoryHeroDrops"}, Form::IdAndCount, "s_hero"},
    {"s_combat", {"passAward", "elitePassAward", "purgatoryPassAward", "firstAward"}, Form::Awards},
    {"s_combat", {"eliteDropShow", "purgatoryDropShow"}, Form::Award},
    {"s_trigger", {"awardList"}, Form::Awards},
    {"s_manor", {"bossId"}, Form::Id, "s_hero"},
    {"s_manor", {"group1", "group2", "group3"}, Form::SecondOfEach, "s_hero"},
    {"s_manor", {"passAward", "patrolAward"}, Form::Awards},
    {"s_trial", {"group1", "group2", "group3"}, Form::SecondOfEach, "s_hero"},
    {"s_trial", {"buffer"}, Form::Id, "s_buffer"},
    {"s_trial", {"drop"}, Form::FirstOfEach, "s_meta"},
    {"s_trial", {"dropDescrib"}, Form::Awards},
    {"s_ground", {"group1"}, Form::FirstOfEach, "s_hero"},
    {"s_ore", {"items"}, Form::Award},
    {"c_shilian", {"awards"}, Form::Awards},
    {"s_arena_award", {"awards"}, Form::AwardRecords},
    {"s_party_combat", {"group1", "group2", "group3"}, Form::SecondOfEach, "s_hero"},
    {"s_party_combat", {"metaDrops"}, Form::Awards},
    {"s_party_monster", {"group1"}, Form::SecondOfEach, "s_hero"},
    {"s_party_monster", {"passAward", "bossAward"}, Form::Awards},
    {"s_party_section", {"drops"}, Form::Awards},
    {"s_party_contribute", {"awardList"}, Form::Awards},

    {"s_task", {"preTaskId"}, Form::IdOrNone, "s_task"},
    {"s_task", {"item"}, Form::IdAndCount, "s_prop"},
    {"s_task", {"meta1", "meta2"}, Form::IdAndCount, "s_meta"},
    {"s_task", {"heroPiece"}, Form::IdAndCount, "s_hero"},
    {"s_task", {"hero"}, Form::IdOrNone, "s_hero"},
    {"s_active", {"item"}, Form::IdAndCount, "s_prop"},
    {"s_active", {"meta1", "meta2"}, Form::IdAndCount, "s_meta"},
    {"s_active", {"heroPiece"}, Form::IdAndCount, "s_hero"},
    {"s_activity_task", {"awardList"}, Form::Awards},
    {"s_achievement", {"awardList"}, Form::LateAwards},
    {"s_shop", {"propId"}, Form::Id, "s_prop"},
    {"c_encyc_hero", {"keyId"}, Form::Id, "s_hero"},
};

/// What would stop a battle in which a hero casts this skill; empty for a sound one.
std::string skillFault(const Table::Row& skill) {
    enum Type { Attack, Main, Active, Passive, Override = 6 };
    int64_t type = skill["skillType"].toInt(), target = skill["target"].toInt();
    Value buffs = Value::parse(skill["buffers"].text());
    auto formula = DataBase::table("s_formula").byId(skill["dmgFormula"]);
    static const std::set<int64_t> DamageKinds{1, 2, 5, 6};
    constexpr int GivenTarget = 100;

    if (target > 0 && !DamageKinds.contains(formula["formulaType"].toInt()))
        return "strikes without a damage formula";
    if (target == 0 && buffs.size() == 0) return "neither strikes nor lays an effect";
    if (skill["dmgCount"].toInt() > 1 && skill["hurtTime"].toReal() <= 0)
        return "several hits without time between";
    if (type == Main && skill["totalTime"].toReal() <= 0) return "a main skill without its length";
    if (type == Override && skill["condition"].toInt() == 0) return "replaces no formula";
    if (skill["bufferHitType"].toInt() < 1 || skill["bufferHitType"].toInt() > 7)
        return "no chance for its effects";
    if (skill["dmgHit"].toInt(-1) < 0 || skill["dmgHit"].toInt() > 1)
        return "neither rolls for the hit nor is sure";
    if ((type == Main || type == Active) && target != GivenTarget) {
        if (skill["skillTime"].toReal() < skill["actTime"].toReal()) return "strikes after its end";
        if (!DataBase::table("c_skill_view").byId(skill["asset"])["actor"]) return "has no animation";
    }
    for (auto& buff : buffs.items()) {
        int64_t receivers = DataBase::table("s_buffer").byId(buff)["target"].toInt();
        if (receivers == 5 || (receivers >= 7 && receivers <= 11))
            return "lays an effect meant for a whole field";
        if (target == 0 && receivers == 0) return "lays an effect on nobody";
    }
    return "";
}

} // namespace

TEST(Tables, NameOnlyWhatExists) {
    for (const Reference& reference : References) {
        const Table& table = DataBase::table(reference.table);
        EXPECT_GT(table.size(), 0u) << reference.table;
        for (const char* column : reference.columns) {
            int place = table.column(column);
            ASSERT_GE(place, 0) << reference.table << " has no column " << column;
            int shown = 0;
            for (const Table::Row& row : table.all()) {
                std::string wrong = missing(reference, row[place]);
                if (wrong.empty()) continue;
                ADD_FAILURE() << reference.table << " " << row[0].json() << ", " << column << ": no "
                              << reference.target << " for " << wrong;
                if (++shown == 5) break;
            }
        }
    }
    for (const Table::Row& day : DataBase::table("s_sign").all())
        EXPECT_TRUE(awardExists(day["itemType"], day["itemId"])) << "s_sign " << day[0].json();
    for (const Table::Row& patrol : DataBase::table("s_patrol").all())
        EXPECT_TRUE(awardExists(patrol["type"], patrol["awardId"])) << "s_patrol " << patrol[0].json();
}

// Nobody would see that a fighter bears it.
TEST(Tables, TellHowEachSeenEffectLooks) {
    constexpr std::array<const char*, 3> Effects{"bufEffect", "debufEffect", "magicEffect"};
    std::set<std::pair<int64_t, int64_t>> looks;
    for (const Table::Row& look : DataBase::table("c_buffer_view").all())
        looks.emplace(look["buffType"].toInt(), look["effect"].toInt());
    for (const Table::Row& buff : DataBase::table("s_buffer").all()) {
        int64_t type = buff["buffType"].toInt();
        if (buff["isHide"] == 1 || type < 1 || type > static_cast<int64_t>(Effects.size())) continue;
        int64_t effect = buff[Effects[static_cast<size_t>(type - 1)]].toInt();
        EXPECT_TRUE(looks.contains({type, effect}))
            << "c_buffer_view has no row [" << type << "," << effect << ",...] for " << buff["buffName"].text();
    }
}

TEST(Tables, GiveEachHeroAllThatHeGrowsBy) {
    struct Count {
        const char* table;
        const char* column;
        size_t gear, weapon;
    };
    std::set<std::string> advice;
    for (const Table::Row& hero : DataBase::table("s_hero").all()) {
        EXPECT_EQ(DataBase::table("s_hero_attr_star").all("heroId", hero[0]).size(), 70u) << hero[0].json();
        if (hero["canGet"] != Value(0)) continue;
        for (const Count& count : {Count{"s_equip", "equipId", 14, 19}, Count{"s_refine", "equipId", 70, 70}}) {
            for (const char* slot : {"equipA", "equipB", "equipC", "equipD"})
                EXPECT_EQ(DataBase::table(count.table).all(count.column, hero[slot]).size(), count.gear)
                    << hero[0].json();
            EXPECT_EQ(DataBase::table(count.table).all(count.column, hero["spEquipA"]).size(), count.weapon);
        }
        EXPECT_EQ(DataBase::table("s_gem").all("heroId", hero[0]).size(), 36u)
            << "three gems of " << hero[0].json() << " in res/rules/gems.json";
        EXPECT_EQ(DataBase::table("s_super_skill").all("heroId", hero[0]).size(), 18u) << hero[0].json();
        std::string article = DataBase::table("c_encyc_hero").byId(hero[0])["descs"].toText();
        for (const char* slot : {"skillA", "skillB", "skillC", "skillD", "skillE"}) {
            std::string told = DataBase::table("s_skill").byId(hero[slot])["descs"].text() + "\r\n";
            size_t found = article.find(told);
            ASSERT_NE(found, std::string::npos)
                << "the article of " << hero[0].json() << " in res/rules/articles.json lacks: " << told;
            size_t start = found + told.size();
            std::string word = article.substr(start, article.find("\r\n", start) - start);
            EXPECT_TRUE(!word.empty() && advice.insert(word).second) << "no advice of its own on " << told;
        }
    }
}

// A tip shows what lies below 1 in percent. A rate that grew beyond it would seem to collapse.
TEST(Tables, KeepRatesBelowOneUpToTheHighestLevel) {
    const std::vector<std::pair<const char*, int>> highest{
        {"skillA", 80}, {"skillB", 80}, {"skillC", 60}, {"skillD", 40}, {"skillE", 4}};
    for (const Table::Row& hero : DataBase::table("s_hero").all("canGet", 0))
        for (auto [slot, level] : highest) {
            const std::string& tips = DataBase::table("s_skill").byId(hero[slot])["upTip"].text();
            for (const Value& tip : Value::parse(tips).items()) {
                int64_t formulaId = 0;
                int field = 0, base = 0;
                size_t comma = std::min(tip.text().find(','), tip.text().size());
                if (std::sscanf(tip.text().c_str() + comma, ",%ld,%d,%d", &formulaId, &field, &base) < 3)
                    continue;
                Table::Row formula = DataBase::table("s_formula").byId(formulaId);
                double start = formula[1 + base].toReal(), growth = formula[1 + field].toReal();
                EXPECT_TRUE(start + growth >= 1 || start + growth * level <= 1 + 1e-9) << tip.text();
            }
        }
}

TEST(Tables, LetSkillsDoWhatTheyTell) {
    for (const Table::Row& skill : DataBase::table("s_skill").all()) {
        std::set<double> lasting;
        for (const Value& buff : Value::parse(skill["buffers"].text()).items())
            lasting.insert(DataBase::table("s_buffer").byId(buff)["timeFormulaA"].toReal() / 10);
        const std::string& told = skill["descs"].text();
        for (size_t end = told.find("秒"); end != told.npos; end = told.find("秒", end + 1)) {
            size_t start = told.find_last_not_of("0123456789.", end - 1) + 1;
            EXPECT_TRUE(start == end || lasting.contains(std::stod(told.substr(start, end - start)))) << told;
        }
    }
    // Whom a skill can't miss: the later ones are learnt later, and count as so much higher.
    const std::vector<std::pair<const char*, int>> chances{
        {"skillA", 4}, {"skillB", 4}, {"skillC", 6}, {"skillD", 7}};
    for (const Table::Row& hero : DataBase::table("s_hero").all("canGet", 0))
        for (auto [slot, chance] : chances) {
            Table::Row skill = DataBase::table("s_skill").byId(hero[slot]);
            EXPECT_TRUE(skill["hitDescs"] != 1 || skill["bufferHitType"] == chance)
                << skill["skillName"].text();
        }
}

TEST(Tables, HoldOnlySkillsThatABattleCanCarryOut) {
    for (const char* table : {"s_skill", "s_super_skill"})
        for (const Table::Row& skill : DataBase::table(table).all())
            EXPECT_EQ(skillFault(skill), "") << table << " " << skill["skillId"].json();

    constexpr std::array<const char*, 6> Slots{"skill", "skillA", "skillB", "skillC", "skillD", "skillE"};
    for (const Table::Row& hero : DataBase::table("s_hero").all()) {
        auto type = [&](size_t slot) {
            return DataBase::table("s_skill").byId(hero[Slots[slot]])["skillType"].toInt(-1);
        };
        EXPECT_EQ(type(0), 0) << hero[0].json() << " has no plain attack";
        EXPECT_TRUE(hero["spacial"] == 0 || type(1) == 1) << hero[0].json() << " has no main skill";
        for (const char* column : {"skillOrder", "skillLoop"}) {
            if (!hero[column]) continue;
            Value list = Value::parse(hero[column].text());
            EXPECT_GT(list.size(), 0u) << hero[0].json() << " " << column;
            for (auto& slot : list.items()) {
                ASSERT_LT(static_cast<size_t>(slot.toInt(99)), Slots.size()) << hero[0].json();
                int64_t cast = type(static_cast<size_t>(slot.toInt()));
                EXPECT_TRUE(cast == 0 || cast == 2) << hero[0].json() << " " << column << " " << slot.json();
            }
        }
    }
}
