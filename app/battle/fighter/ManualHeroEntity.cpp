#include "battle/fighter/ManualHeroEntity.h"

#include "battle/actions/MainSkillAct.h"
#include "battle/field/FightManager.h"
#include "battle/field/HeadGroup.h"

void ManualHeroEntity::setCell(HeadGroup* group) {
    if (!group) return;
    group_ = group;
    group_->setEntity(*this, baseData.first);
}

bool ManualHeroEntity::canDoMainSkill() {
    return manager.info.autoFlag() && BaseEntity::canDoMainSkill();
}

void ManualHeroEntity::update() {
    if (manager.locked || manager.info.autoFlag()) return;
    // The player sees in time whose divine weapon will strike. The lane shares what it waits for.
    for (BaseEntity* entity : manager.attackers())
        if (entity->lane() == lane()) manager.info.canSkill(*entity);
}

void ManualHeroEntity::setController(bool on) {
    if (group_) group_->setEnabled(on);
}

void ManualHeroEntity::exchangeHeads() {
    if (group_) group_->exchange();
}

Ref<BaseAction> ManualHeroEntity::createMainSkill(const FighterSkill& skill) {
    return make<MainSkillAct>(*this, skill);
}
