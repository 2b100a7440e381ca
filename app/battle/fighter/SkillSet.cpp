#include "battle/fighter/SkillSet.h"

#include "battle/BattleError.h"
#include "gamedata/battle/BuffDM.h"
#include "gamedata/heroes/HeroKind.h"

namespace {

std::optional<FighterSkill> load(const Skill* skill, int level) {
    if (!skill || level <= 0) return {};
    FighterSkill loaded{*skill, SkillAsset::find(skill->asset)};
    loaded.data.skillLevel = level;
    return loaded;
}

} // namespace

SkillSet::SkillSet(const HeroTable& hero)
    : kind_(*hero.kind) {
    skills_[Normal] = load(SkillDM::getData(kind_.skill), 1);
    if (!skills_[Normal]) throw BattleError("武将没有普通攻击", kind_.heroName);
    for (int number = A; number <= E; ++number) {
        size_t slot = number - A;
        skills_[number] = load(SkillDM::getData(kind_.skills[slot]), hero.skillLv[slot]);
    }
    if (int weapon = hero.equipLv[4]; weapon > 0 && skills_[A])
        skills_[Weapon] = load(SkillDM::getShenBingSkillById(hero.heroId, weapon), skills_[A]->data.skillLevel);

    for (const auto& changing : skills_) {
        if (!changing || changing->data.skillType != SKILL_TYPE_FORMULA) continue;
        if (changing->data.condition == 0) throw BattleError("替换伤害公式的技能id不能为0");
        for (auto& changed : skills_) {
            if (!changed || changed->data.skillId != changing->data.condition) continue;
            changed->data.dmgFormula = changing->data.dmgFormula;
            changed->data.skillLevel = changing->data.skillLevel;
        }
    }
}

const FighterSkill* SkillSet::find(int number) const {
    return number >= 0 && number < Count && skills_[number] ? &*skills_[number] : nullptr;
}

FighterSkill* SkillSet::find(int number) {
    return const_cast<FighterSkill*>(std::as_const(*this).find(number));
}

FighterSkill& SkillSet::skillInfo(int number) {
    FighterSkill* skill = number == Weapon ? nullptr : find(number);
    return skill ? *skill : *skills_[Normal];
}

std::optional<int> SkillSet::withCondition(int64_t condition) const {
    for (int number = Normal; number <= E; ++number)
        if (skills_[number] && skills_[number]->data.condition == condition) return number;
    return {};
}

const FighterSkill& SkillSet::conjure(const Skill& skill, const Skill& source) {
    for (const FighterSkill& known : conjured_)
        if (known.data.skillId == skill.skillId && known.data.isSb == source.isSb) return known;
    FighterSkill& conjured = conjured_.emplace_back(*load(&skill, source.skillLevel));
    conjured.data.isSb = source.isSb;
    return conjured;
}

int SkillSet::next() {
    if (order_ < kind_.skillOrder.size()) return static_cast<int>(kind_.skillOrder[order_++]);
    if (kind_.skillLoop.empty()) return Normal;
    return static_cast<int>(kind_.skillLoop[loop_++ % kind_.skillLoop.size()]);
}

void SkillSet::attachToSkill(const Buff& buff, const Skill& source) {
    for (auto& skill : skills_)
        if (skill && skill->data.skillId == buff.attachSkill) skill->data.buffers.push_back(buff.buffId);
    std::erase_if(attached_, [&buff](const auto& entry) { return entry.first == buff.buffId; });
    attached_.emplace_back(buff.buffId, &source);
}

const Skill* SkillSet::getSkillFromBuff(const Buff& buff) const {
    for (const auto& [buffId, source] : attached_)
        if (buffId == buff.buffId) return source;
    return nullptr;
}
