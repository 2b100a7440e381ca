#include "battle/buffs/BuffMovie.h"

#include "battle/BattleError.h"
#include "battle/buffs/Modifiers.h"
#include "battle/buffs/Workings.h"
#include "battle/fighter/BaseEntity.h"

BuffMovie::BuffMovie(BaseEntity& entity, const BuffSource& source)
    : entity_(entity) {
    BuffMovie::update(source);
}

void BuffMovie::update(const BuffSource& source) {
    if (source.buff->condition == 1) ++addCount_;
    source_ = source;
    formula_ = BuffFormula(source.caster, source.skill->skillLevel, *source.buff);
    left_.reset();
}

std::string BuffMovie::extendEffect() const {
    const SkillAsset* asset = SkillAsset::find(source_.skill->asset);
    return asset ? asset->extend_ef : "";
}

bool BuffMovie::reduceTime() {
    if (!left_) left_ = getTimeValue(1);
    return *left_ > 0 && --*left_ == 0;
}

double BuffMovie::getFormulaValue(double value, int position) const {
    return formula_.getFormulaValue(value, position);
}

int BuffMovie::getTimeValue(int position) const {
    return formula_.getTimeValue(position) + (improvement_ ? improvement_->getTimeValue(1) : 0);
}

double BuffMovie::getImproveValue(double value) const {
    if (!improvement_) return 0;
    double chance = improvement_->getFormulaValue(100, 2);
    return chance <= 0 || entity_.dice().happens(chance) ? improvement_->getFormulaValue(value, 1) : 0;
}

void BuffMovie::damageMeters(double damage) const {
    if (source_.caster) source_.caster->damageMeters(damage);
}

Ref<BuffMovie> createBuffClass(BaseEntity& entity, const BuffSource& source) {
    if (Ref<BuffMovie> buff = createModifier(entity, source)) return buff;
    if (Ref<BuffMovie> buff = createWorking(entity, source)) return buff;
    throw BattleError("指定的buff[" + source.buff->buffName + "] class为nil");
}
