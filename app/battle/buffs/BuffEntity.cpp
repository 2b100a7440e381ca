#include "battle/buffs/BuffEntity.h"

#include "battle/field/FightManager.h"
#include "battle/fighter/BaseEntity.h"

#include <algorithm>

BuffEntity::BuffEntity(BaseEntity& entity)
    : entity_(entity)
    , clock_(entity.manager.clock.repeat(TimeUtil::Tick, [this] { onTick(); })) {}

BuffEntity::~BuffEntity() = default;

void BuffEntity::active() {
    resting_ = false;
    resume();
}

void BuffEntity::rest() {
    resting_ = true;
}

void BuffEntity::pause() {
    clock_.pause();
    tell(&BuffMovie::pause);
}

void BuffEntity::resume() {
    tell(&BuffMovie::resume);
    clock_.resume();
}

void BuffEntity::freeze(bool on) {
    tell(&BuffMovie::freeze, on);
}

void BuffEntity::clear() {
    for (List* list : {&buffs_, &debuffs_, &magics_}) disperse(*list);
    std::erase_if(skillBuffs_, [](const SkillBuffData& data) { return data.buff().last != 1; });
}

void BuffEntity::disBuff() {
    disperse(buffs_);
}

void BuffEntity::disDeBuff() {
    disperse(debuffs_);
}

void BuffEntity::disperse(List& list) {
    for (const Ref<BuffMovie>& buff : List(list))
        if (buff->buffData().last != 1) remove(list, buff);
}

void BuffEntity::remove(List& list, const Ref<BuffMovie>& buff) {
    auto at = std::find(list.begin(), list.end(), buff);
    if (at == list.end()) return;
    Ref<BuffMovie> gone = *at;
    list.erase(at);
    gone->stop();
    entity_.hero.view().removeBuff(*gone);
}

void BuffEntity::onTick() {
    tick(buffs_);
    tick(debuffs_);
    tick(magics_);
    std::erase_if(skillBuffs_, [this](SkillBuffData& data) { return resting_ || data.onTick(); });
}

void BuffEntity::tick(List& list) {
    if (list.empty()) return;
    // What a buff does may end others, or bring new ones, whose time begins with the next tick.
    for (const Ref<BuffMovie>& buff : List(list)) {
        if (std::find(list.begin(), list.end(), buff) == list.end()) continue;
        bool over = resting_ ? buff->reduceTime() : !buff->hadFreeze() && buff->onTick();
        if (over) remove(list, buff);
    }
}

void BuffEntity::addView(const BuffSource& source) {
    switch (source.buff->buffType) {
    case BUFF_TYPE_BUFF: return add(buffs_, source);
    case BUFF_TYPE_DEBUFF: return add(debuffs_, source);
    default: break;
    }
    add(magics_, source);
    tick(magics_);
}

void BuffEntity::add(List& list, const BuffSource& source) {
    for (const auto& present : list)
        if (present->buffData().buffId == source.buff->buffId) return present->update(source);

    Ref<BuffMovie> added = createBuffClass(entity_, source);
    const BuffEntity& improver = source.caster ? source.caster->buffEntity() : *this;
    if (const BuffFormula* improvement = improver.findImprovement(*source.buff))
        added->setImpBuff(*improvement);
    list.push_back(added);
    entity_.hero.view().addBuff(*added);
}

void BuffEntity::addSkillBuff(const BuffSource& source) {
    skillBuffs_.emplace_back(source.caster, *source.skill, *source.buff);
}

void BuffEntity::setImpBuffs(const Skill& skill, const std::vector<const Buff*>& buffs) {
    for (const Buff* buff : buffs)
        if (buff->impBuffId > 0)
            improvements_.push_back({buff->impBuffId, BuffFormula(&entity_, skill.skillLevel, *buff)});
}

const BuffFormula* BuffEntity::findImprovement(const Buff& buff) const {
    for (const Improvement& improvement : improvements_)
        if (improvement.buffId == buff.buffId) return &improvement.formula;
    return nullptr;
}

double BuffEntity::damageAddition(double damage, int64_t skillId, const BaseEntity& target) const {
    double sum = 0;
    for (const SkillBuffData& data : skillBuffs_) sum += data.damageAddition(damage, skillId, target);
    return sum;
}

BuffEntity::List BuffEntity::all() const {
    List all;
    all.reserve(buffs_.size() + debuffs_.size() + magics_.size());
    for (const List* list : {&buffs_, &debuffs_, &magics_}) all.insert(all.end(), list->begin(), list->end());
    return all;
}
