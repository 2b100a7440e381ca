#include "gamedata/battle/SkillDM.h"

#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <map>
#include <unordered_map>

namespace {

/// Both tables of skills have these columns, though not all of them.
Skill readSkill(const Table::Row& row) {
    Skill skill{.skillId = row["skillId"].toInt(),
                .skillName = row["skillName"].toText(),
                .skillType = row["skillType"].toInt32(),
                .validType = row["validType"].toInt32(),
                .breakOther = row["breakOther"].toInt32(),
                .beBreak = row["beBreak"].toInt32(),
                .target = row["target"].toInt32(),
                .condition = row["condition"].toInt(),
                .dmgHit = row["dmgHit"].toInt32(),
                .dmgFormula = row["dmgFormula"].toInt(),
                .dmgCount = row["dmgCount"].toInt32(),
                .skillTime = row["skillTime"].toReal(),
                .actTime = row["actTime"].toReal(),
                .breakTime = row["breakTime"].toReal(),
                .hurtTime = row["hurtTime"].toReal(),
                .godTime = row["godTime"].toReal(),
                .godTime2 = row["godTime2"].toReal(),
                .totalTime = row["totalTime"].toReal(),
                .buffers = DataBase::numbers(row["buffers"]),
                .bufferHitType = row["bufferHitType"].toInt32(),
                .bufferHitting = row["bufferHitting"].toReal(),
                .descs = row["descs"].toText(),
                .hitDescs = row["hitDescs"].toInt32(),
                .asset = row["asset"].toText(),
                .prob = row["prob"].toReal()};
    for (const Value& tip : Value::parse(row["upTip"].text()).items()) skill.upTip.push_back(tip.toText());
    return skill;
}

using Skills = std::unordered_map<int64_t, Skill>;

Skills readSkills() {
    Skills skills;
    for (const Table::Row& row : DataBase::table("s_skill").all())
        skills.emplace(row["skillId"].toInt(), readSkill(row));
    return skills;
}

using HeroLevel = std::pair<int64_t, int64_t>;

std::map<HeroLevel, Skill> readWeaponSkills() {
    std::map<HeroLevel, Skill> skills;
    for (const Table::Row& row : DataBase::table("s_super_skill").all()) {
        Skill skill = readSkill(row);
        skill.isSb = true;
        skills.insert_or_assign({row["heroId"].toInt(), row["skillLv"].toInt()}, std::move(skill));
    }
    return skills;
}

/// How many levels a skill stays behind its hero; nothing for one that isn't raised by levels.
std::optional<int> lag(int index) {
    switch (index) {
    case 1:
    case 2: return 0;
    case 3: return 20;
    case 4: return 40;
    default: return {};
    }
}

} // namespace

const Skill* SkillDM::getData(int64_t skillId) {
    static Cached<Skills> skills(readSkills);
    auto found = skills->find(skillId);
    return found == skills->end() ? nullptr : &found->second;
}

Table::Row SkillDM::getAsset(const std::string& asset) {
    return DataBase::table("c_skill_view").byId(asset);
}

std::string SkillDM::getSkillAsset(const Skill& skill) {
    // The skills that gems bring are listed with their whole name.
    bool whole = skill.asset.starts_with("skill_");
    return "image/skills/" + std::string(whole ? "" : "skill_") + skill.asset + ".png";
}

const Skill* SkillDM::getShenBingSkillById(int64_t heroId, int level) {
    static Cached<std::map<HeroLevel, Skill>> skills(readWeaponSkills);
    auto found = skills->find({heroId, level});
    return found == skills->end() ? nullptr : &found->second;
}

int SkillDM::getMaxLevel(int index, int heroLv) {
    std::optional<int> behind = lag(index);
    return behind ? heroLv - *behind : 0;
}

int SkillDM::getUpgradeMinHeroLevel(int index, int skillLv) {
    std::optional<int> behind = lag(index);
    return behind ? skillLv + 1 + *behind : 0;
}

bool SkillDM::isSkillOpen(const HeroTable& hero, int index) {
    return index <= hero.quality;
}

double SkillDM::getSkillUpCost(int index, int skillLv) {
    for (const Table::Row& row : DataBase::table("s_skill_up").all("skillType", index))
        if (row["skillLv"] == skillLv) return row["cost"].toReal();
    return 0;
}
