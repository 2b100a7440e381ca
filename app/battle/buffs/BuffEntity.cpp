#include "battle/buffs/BuffEntity.h"

#include "battle/field/FightManager.h"
#include "battle/fighter/BaseEntity.h"

#include <algorithm>
#include <functional>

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
    for (const List* list : {&buffs_, &debuffs_, &magics_})
        for (const auto& buff : *list) buff->pause();
}

void BuffEntity::resume() {
    for (const List* list : {&buffs_, &debuffs_, &magics_})
        for (const auto& buff : *list) buff->resume();
    clock_.resume();
}

void BuffEntity::freeze(bool on) {
    for (const List* list : {&buffs_, &debuffs_, &magics_})
        for (const auto& buff : *list) buff->freeze(on);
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

namespace {

using List = BuffEntity::List;

template<class Question, class... Facts>
bool any(const List& list, Question question, Facts... facts) {
    return std::ranges::any_of(list, [&](const auto& buff) { return std::invoke(question, *buff, facts...); });
}

template<class Question, class... Facts>
double sum(std::initializer_list<const List*> lists, Question question, Facts... facts) {
    double sum = 0;
    for (const List* list : lists)
        for (const auto& buff : *list) sum += std::invoke(question, *buff, facts...);
    return sum;
}

} // namespace

bool BuffEntity::limitAct() const {
    return any(debuffs_, &BuffMovie::limitAct);
}

bool BuffEntity::keepStill() const {
    return any(debuffs_, &BuffMovie::keepStill);
}

bool BuffEntity::canStop() const {
    return any(debuffs_, &BuffMovie::canStop);
}

bool BuffEntity::limitSkill() const {
    return any(debuffs_, &BuffMovie::limitSkill);
}

bool BuffEntity::stopSkill() const {
    return any(debuffs_, &BuffMovie::stopSkill);
}

double BuffEntity::buffAddition(double base, Attribute kind) const {
    return sum({&buffs_, &debuffs_}, &BuffMovie::buffAddition, base, kind);
}

double BuffEntity::changeAttribute(double value) const {
    for (const List* list : {&buffs_, &debuffs_})
        for (const auto& buff : *list) value = buff->changeAttribute(value);
    return value;
}

double BuffEntity::getFreqencyRate(double rate) const {
    for (const List* list : {&buffs_, &debuffs_})
        for (const auto& buff : *list) rate = buff->getFreqencyRate(rate);
    return rate;
}

double BuffEntity::actMp(double mp) const {
    return sum({&buffs_, &debuffs_}, &BuffMovie::actMp, mp);
}

double BuffEntity::hurtMp(double mp) const {
    return sum({&buffs_, &debuffs_}, &BuffMovie::hurtMp, mp);
}

double BuffEntity::reduceCD(double cooldown) const {
    return sum({&buffs_}, &BuffMovie::reduceCD, cooldown);
}

double BuffEntity::canReduceMp() const {
    return sum({&buffs_}, &BuffMovie::canReduceMp);
}

bool BuffEntity::ignoreDodge() const {
    return any(buffs_, &BuffMovie::ignoreDodge);
}

double BuffEntity::addDamage(double damage, FormulaType kind) const {
    return sum({&buffs_}, &BuffMovie::addDamage, damage, kind);
}

double BuffEntity::ignorePhysicalDefence(double defence) const {
    return sum({&buffs_}, &BuffMovie::ignorePhysicalDefence, defence);
}

double BuffEntity::ignoreMagicDefence(double defence) const {
    return sum({&buffs_}, &BuffMovie::ignoreMagicDefence, defence);
}

double BuffEntity::damageAddition(double damage, int64_t skillId, const BaseEntity& target) const {
    double sum = 0;
    for (const SkillBuffData& data : skillBuffs_) sum += data.damageAddition(damage, skillId, target);
    return sum;
}

bool BuffEntity::mustHit() const {
    return any(buffs_, &BuffMovie::mustHit);
}

double BuffEntity::hitRate() const {
    double rate = 1;
    for (const List* list : {&buffs_, &debuffs_})
        for (const auto& buff : *list) rate *= buff->hitRate();
    return rate;
}

bool BuffEntity::avoidHurt(FormulaType kind) const {
    return any(buffs_, &BuffMovie::avoidHurt, kind);
}

double BuffEntity::reduceDamage(double damage, FormulaType kind) const {
    return sum({&buffs_}, &BuffMovie::reduceDamage, damage, kind);
}

double BuffEntity::absorbDamage(double damage, FormulaType kind) const {
    return sum({&buffs_}, &BuffMovie::absorbDamage, damage, kind);
}

double BuffEntity::reduceDamageForCondition(double damage) const {
    return sum({&buffs_}, &BuffMovie::reduceDamageForCondition, damage);
}

double BuffEntity::thorns(double damage) const {
    return sum({&buffs_}, &BuffMovie::thorns, damage);
}

bool BuffEntity::ignoreDebuff() const {
    return any(buffs_, &BuffMovie::ignoreDebuff);
}

double BuffEntity::reduceDebuffHit() const {
    return sum({&buffs_}, &BuffMovie::reduceDebuffHit);
}

// Those that hurt somebody meanwhile may change the lists.

double BuffEntity::damageTransferRate(BaseEntity& target, BaseEntity& attacker, const Formula& formula,
                                      int skillLevel) const {
    double rate = 1;
    for (const auto& buff : List(buffs_))
        rate *= buff->damageTransferRate(target, attacker, formula, skillLevel);
    return rate;
}

void BuffEntity::chainDamage(BaseEntity& source, double damage) const {
    for (const auto& buff : List(magics_)) buff->chainDamage(source, damage);
}

void BuffEntity::deathForBuff() const {
    for (const auto& buff : List(buffs_)) buff->deathForBuff();
}

bool BuffEntity::isChain() const {
    return any(magics_, &BuffMovie::isChain);
}

BuffMovie* BuffEntity::getReliveBuff() const {
    auto found = std::find_if(buffs_.begin(), buffs_.end(), [](const auto& buff) { return buff->canRelive(); });
    return found == buffs_.end() ? nullptr : found->get();
}
