#include "battle/field/Rounds.h"

#include "battle/field/FightManager.h"
#include "battle/fighter/BaseEntity.h"
#include "engine/services/Nth.h"
#include "gamedata/heroes/HeroKind.h"

void Rounds::setSkillPolicy(std::optional<Policy> attack, std::optional<Policy> defence) {
    policys_ = {attack, defence};
}

void Rounds::arrange(const std::vector<BaseEntity*>& fighters) {
    lines_ = {};
    for (BaseEntity* entity : fighters) {
        // Who fell in an earlier wave has left its lane to the other.
        if (!entity->hero.alive()) continue;
        size_t side = entity->direction() > 0 ? 0 : 1, lane = static_cast<size_t>(entity->lane() - 1);
        FightLine& line = lines_[side][lane];
        (entity->baseData.first ? line.first : line.subs) = entity;
        if (policys_[side]) line.policy = &(*policys_[side])[lane];
    }
}

void Rounds::resetIndex() {
    for (FightLine& line : lines_[0]) line.actIndex = 0;
}

bool Rounds::actSkill(const BaseEntity& entity) {
    return nth(lines_[entity.direction() > 0 ? 0 : 1], entity.lane()).actSkill();
}

BaseEntity* Rounds::FightLine::canSkill() const {
    BaseEntity* caster = first;
    if (first && subs) {
        if (!first->hero.alive())
            caster = subs->baseData.first ? subs : nullptr;
        else
            caster = policy ? usePolicy() : useDefault();
    }
    if (!caster || caster->kind().spacial <= 0) return nullptr;
    Figure::State state = caster->hero.state();
    if (state != Figure::State::Rest && state != Figure::State::Active) return nullptr;
    return caster->manager.info.canSkill(*caster) ? caster : nullptr;
}

BaseEntity* Rounds::FightLine::usePolicy() const {
    for (size_t step = 0; step < policy->size(); ++step) {
        int64_t heroId = (*policy)[(actIndex + step) % policy->size()];
        if (heroId == 0) continue;
        if (heroId == first->baseData.hero.heroId) return first;
        return heroId == subs->baseData.hero.heroId ? subs : nullptr;
    }
    return nullptr;
}

BaseEntity* Rounds::FightLine::useDefault() const {
    int front = first->kind().spacial, rear = subs->kind().spacial;
    if (front == 0 || rear == 0) return front != 0 ? first : rear != 0 ? subs : nullptr;
    // Those who give energy take no turns with those who spend it.
    if ((front == 1) == (rear == 1)) return actIndex == 2 ? first : subs;
    return front == 1 ? subs : first;
}

bool Rounds::FightLine::actSkill() {
    BaseEntity* caster = canSkill();
    if (!caster) return false;
    size_t before = actIndex;
    actIndex = policy ? actIndex % policy->size() + 1 : caster == first ? 1 : 2;
    if (caster->doMainskill()) return true;
    actIndex = before;
    return false;
}
