#pragma once

#include "battle/buffs/BuffFormula.h"

struct Skill;

/// A buff that doesn't act by itself but makes its owner's skills stronger.
class SkillBuffData {
public:
    SkillBuffData(BaseEntity* caster, const Skill& skill, const Buff& buff);

    const Buff& buff() const { return *buff_; }
    /// One tick; true at its end. Some never end.
    bool onTick();
    /// What it adds to the damage of a skill against somebody.
    double damageAddition(double damage, int64_t skillId, const BaseEntity& target) const;

private:
    const Buff* buff_;
    BuffFormula formula_;
    int left_; ///< ticks
};
