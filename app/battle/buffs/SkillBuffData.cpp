#include "battle/buffs/SkillBuffData.h"

#include "battle/BattleError.h"
#include "battle/fighter/BaseEntity.h"

#include <algorithm>

namespace {

/// The first formula is what it does, the second only how long.
Buff effectOf(Buff buff) {
    buff.timeFormulaB = buff.effectFormulaB = 0;
    return buff;
}
Buff spanOf(Buff buff) {
    buff.timeFormulaA = buff.effectFormulaA = 0;
    return buff;
}

} // namespace

SkillBuffData::SkillBuffData(BaseEntity* caster, const Skill& skill, const Buff& buff)
    : buff_(&buff)
    , formula_(caster, skill.skillLevel, effectOf(buff))
    , left_(BuffFormula(caster, skill.skillLevel, spanOf(buff)).getTimeValue(1)) {
    if (buff.buffType == BUFF_TYPE_DEBUFF) throw BattleError("技能增强buff不能为debuff效果");
    if (buff.buffType == BUFF_TYPE_MAGIC) throw BattleError("技能增强buff不能为施法效果");
}

bool SkillBuffData::onTick() {
    return left_ > 0 && --left_ == 0;
}

double SkillBuffData::damageAddition(double damage, int64_t skillId, const BaseEntity& target) const {
    switch (buff_->bufEffect) {
    case BuffEffect::StrongerSkill:
        return skillId == buff_->relateSkill ? formula_.getFormulaValue(damage, 1) : 0;
    case BuffEffect::AgainstDebuffed:
        return target.buffEntity().hasDebuff() ? std::max(0.0, formula_.getFormulaValue(damage, 1) - damage)
                                               : 0;
    default: return 0;
    }
}
