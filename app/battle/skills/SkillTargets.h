#pragma once

#include "battle/field/FightManager.h"

struct Skill;

/// Whom a skill strikes.
namespace SkillTargets {

FightManager::Entities getSkillTargets(BaseEntity& entity, const Skill& skill);
/// At random, each at most once.
FightManager::Entities drawEntities(Dice& dice, FightManager::Entities candidates, int count);

} // namespace SkillTargets
