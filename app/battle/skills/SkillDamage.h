#pragma once

#include <optional>

class BaseEntity;
struct Formula;
struct Skill;

/// How much a skill takes from whom it has hit. The order of the steps is part of every battle, since many draw
/// a random number.
namespace SkillDamage {

struct Hit {
    double damage = 0; ///< unrounded
    bool crit = false;
};
/// Nothing when the target can't be hurt so.
std::optional<Hit> calcDamage(BaseEntity& caster, BaseEntity& target, const Skill& skill,
                              const Formula& formula);

} // namespace SkillDamage
