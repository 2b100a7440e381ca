#include "battle/field/FightInfo.h"

#include "battle/BattleError.h"
#include "battle/fighter/BaseEntity.h"
#include "engine/services/Nth.h"

#include <algorithm>

FightInfo::FightInfo(TimeUtil& clock)
    : clock_(clock) {}

template<class T>
auto& FightInfo::at(T& lanes, const BaseEntity& entity) {
    return nth(lanes[entity.direction() > 0 ? 0 : 1], entity.lane());
}

double FightInfo::getMp(const BaseEntity& entity) const {
    return at(mp_, entity);
}

void FightInfo::setMp(const BaseEntity& entity, double mp) {
    at(mp_, entity) = std::min(mp, FormulaDM::maxMp);
}

void FightInfo::addMp(BaseEntity& entity, double mp) {
    setMp(entity, getMp(entity) + mp);
    updateMpCallback(entity);
}

void FightInfo::setRestTime(const BaseEntity& entity, double seconds) {
    if (seconds <= 0) throw BattleError("未设置totalTime，请将此bug提给策划.");
    at(restTime_, entity).emplace(clock_, seconds);
}

double FightInfo::getRestTime(const BaseEntity& entity) const {
    const auto& rest = at(restTime_, entity);
    return rest ? rest->getTime() : 0;
}

bool FightInfo::isReady(const BaseEntity& entity) const {
    if (!entity.hero.alive() || getRestTime(entity) > 0 || !entity.mainSkill.cdFinished()) return false;
    if (entity.mainSkill.hadLimitMainSkill()) return false;
    if (entity.mainEntity() && entity.mainEntity()->mainSkill.hadLimitMainSkill()) return false;
    std::optional<double> need = entity.mainSkill.getNeedMp();
    return need && *need <= getMp(entity);
}

bool FightInfo::canSkill(BaseEntity& entity) const {
    if (!isReady(entity)) return false;
    entity.mainSkill.canDoSbSkill();
    return true;
}

void FightInfo::updateMpCallback(BaseEntity& entity) {
    if (!canSkillCallback_ || !canSkill(entity)) return;
    std::erase_if(mpTimers_, [](const Timer& timer) { return !timer.pending(); });
    mpTimers_.push_back(clock_.move(0.01, [this, &entity] { canSkillCallback_(entity); }));
}
