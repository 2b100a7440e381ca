#include "battle/actions/SkillAct.h"

#include "battle/field/FightManager.h"
#include "battle/fighter/BaseEntity.h"
#include "battle/skills/SkillTargets.h"

void SkillAct::act(double seconds) {
    // A rear fighter who has learnt no main skill comes out for a plain blow.
    if (skill_.data.skillType == SKILL_TYPE_NORMAL) return AttackAct::act(seconds);
    FightManager::Entities targets = SkillTargets::getSkillTargets(entity_, skill_.data);
    entity_.hero.triggerSkill(skill_.asset ? skill_.asset->actor : "", seconds,
                              targets.empty() ? nullptr : &targets.front()->hero);
}
