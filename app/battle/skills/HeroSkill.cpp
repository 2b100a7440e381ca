#include "battle/skills/HeroSkill.h"

#include "battle/BattleError.h"
#include "battle/field/FightManager.h"
#include "battle/field/Stage.h"
#include "battle/fighter/BaseEntity.h"
#include "battle/skills/SkillDamage.h"
#include "battle/skills/SkillTargets.h"

#include <algorithm>
#include <cmath>

using State = Figure::State;

namespace {

constexpr int GivenTarget = 100; ///< the target of a skill that is told whom to strike
const SkillAsset unseen;

} // namespace

HeroSkill::HeroSkill(BaseEntity& caster, const FighterSkill& skill, BaseEntity* target)
    : caster_(&caster)
    , skill_(skill)
    , data_(skill.data)
    , asset_(skill.asset ? *skill.asset : unseen)
    , givenTarget_(target) {
    caster.addHeroSkill(*this);
}

HeroSkill::~HeroSkill() = default;

void HeroSkill::start(double damageFactor) {
    damageFactor_ = damageFactor;
    BaseEntity& caster = *caster_;
    if (!asset_.self_ef.empty()) caster.hero.addSkillEffect(asset_.self_ef, caster.direction());
    if (!asset_.self_last_ef.empty()) caster.hero.addLastSkill(asset_.self_last_ef);
    sortBuffs();
    showBuffs(caster, before_, {});
    // They may have ended it, or its caster.
    if (caster_) showSkill(findTargets());
}

void HeroSkill::sortBuffs() {
    Buffs forSkills, improving;
    for (int64_t buffId : data_.buffers) {
        const Buff* buff = BuffDM::getData(buffId);
        if (!buff) throw BattleError("buff不存在", std::to_string(buffId));
        if (buff->relateSkill > 0)
            forSkills.push_back(buff);
        else if (buff->attachSkill == data_.skillId)
            after_.push_back(buff);
        else if (buff->attachSkill > 0)
            caster_->skills.attachToSkill(*buff, data_);
        else if (buff->buffType == BUFF_TYPE_IMPROVE)
            improving.push_back(buff);
        else
            (buff->beforeSkill > 0 ? before_ : after_).push_back(buff);
    }
    caster_->buffEntity().setImpBuffs(data_, improving);
    before_.insert(before_.begin(), forSkills.begin(), forSkills.end());
}

std::vector<BaseEntity*> HeroSkill::findTargets() {
    if (data_.target > 0) {
        std::vector<BaseEntity*> targets;
        if (data_.target != GivenTarget)
            targets = SkillTargets::getSkillTargets(*caster_, data_);
        else if (givenTarget_)
            targets = {givenTarget_};
        formula_ = FormulaDM::getFactor(data_.dmgFormula);
        if (!formula_) throw BattleError("[" + data_.skillName + "]未配置公式");
        return targets;
    }
    if (data_.buffers.empty()) throw BattleError("无伤害的技能中buffer字段不能为空");
    return after_.empty() ? std::vector<BaseEntity*>() : getBuffTargets(*after_.front());
}

std::vector<BaseEntity*> HeroSkill::getBuffTargets(const Buff& buff) const {
    const FightManager& manager = caster_->manager;
    bool isSelf = !isHostile(buff);
    auto around = [&](bool self, bool includeMe) {
        if (data_.skillType == SKILL_TYPE_PASSIVE)
            return manager.getAllEntity(*caster_, self, includeMe, {State::Active, State::Rest});
        if (self) return manager.getAllEntity(*caster_, self, includeMe, {State::Active, State::Change});
        return manager.getAllEntity(*caster_, self);
    };
    std::vector<BaseEntity*> candidates = around(isSelf, true);
    BaseEntity* opponent = caster_->foes.myOpponent();
    switch (buff.target) {
    case 1:
        if (isSelf) return {caster_};
        return opponent ? std::vector<BaseEntity*>{opponent} : std::vector<BaseEntity*>();
    case 2: return candidates;
    case 3: return SkillTargets::drawEntities(caster_->dice(), candidates, 1);
    case 4: return SkillTargets::drawEntities(caster_->dice(), candidates, 2);
    case 5: throw BattleError("未实现的HeroSkill:getBuffTargets's target");
    case 6: {
        auto weakest = std::min_element(candidates.begin(), candidates.end(),
                                        [](const auto* a, const auto* b) { return a->getHp() < b->getHp(); });
        return weakest == candidates.end() ? candidates : std::vector<BaseEntity*>{*weakest};
    }
    case 7:
    case 8:
    case 9:
    case 10:
    case 11: throw BattleError("场景buff不能应用技能产生的buff上");
    case 12:
        candidates = manager.getAllEntity(*caster_, false);
        std::erase(candidates, opponent);
        return candidates;
    case 13:
        for (BaseEntity* mate : around(true, false))
            if (mate->lane() == caster_->lane()) return {mate};
        return {};
    case 14: return around(true, false);
    default: return {};
    }
}

void HeroSkill::showSkill(const std::vector<BaseEntity*>& targets) {
    auto onHit = [self = Ref<HeroSkill>(this)](BaseEntity& target) {
        if (self->caster_) self->damageInstant(target);
    };
    SkillManager& manager = caster_->manager.skills;
    if (!asset_.screen_ef.empty()) return manager.showScreenSkill(*caster_, targets, asset_, onHit);
    if (!asset_.custom_ef.empty()) return manager.showCustomSkill(*caster_, targets, asset_, onHit);
    for (BaseEntity* target : targets) onHit(*target);
}

void HeroSkill::damageInstant(BaseEntity& target) {
    target.hero.toLayer(false);
    if (target.isGodTime()) return;
    if (!formula_) {
        noDamage(target);
        return completed(target, {});
    }
    if (!hits(target)) {
        target.dodge();
        return noDamage(target);
    }
    auto hit = SkillDamage::calcDamage(*caster_, target, data_, *formula_);
    if (!hit) return;

    // Each count of several is taken up to a whole number; what follows reckons with the exact sum.
    double sum = hit->damage * damageFactor_;
    int count = std::max(1, data_.dmgCount);
    double each = std::ceil(sum / count);
    auto completion = [self = Ref<HeroSkill>(this), &target, sum] { self->completed(target, sum); };
    if (count == 1) return damageOnce(target, each, hit->crit, completion);
    if (data_.hurtTime <= 0) throw BattleError(asset_.name + "多段技能的[hurtTime]值错误");
    damageOnce(target, each, hit->crit, {});
    if (caster_) damageMore(target, each, hit->crit, count - 1, completion);
}

bool HeroSkill::hits(BaseEntity& target) const {
    if (caster_->buffEntity().any(&BuffMovie::ignoreDodge)) return true;
    enum Aim { Rolls = 0, Always = 1 };
    if (data_.dmgHit == Always) return true;
    if (data_.dmgHit != Rolls) throw BattleError("不正确的dmgHit值");
    if (target.buffEntity().any(&BuffMovie::mustHit)) return true;
    double factor = target.buffEntity().product(&BuffMovie::hitRate);
    switch (formula_->formulaType) {
    case FORMULA_TYPE_PHYSICAL:
    case FORMULA_TYPE_BOTH: return target.dice().happens(FormulaDM::physicalHitRate(target) * factor);
    case FORMULA_TYPE_MAGIC: return target.dice().happens(FormulaDM::magicHitRate * factor);
    default: return true;
    }
}

void HeroSkill::noDamage(BaseEntity& target) const {
    target.hero.toLayer(false);
    int direction = caster_->direction();
    if (!asset_.opp_target_ef.empty()) target.hero.addSkillEffect(asset_.opp_target_ef, direction);
    if (data_.isSb && !asset_.opp_sb_ef.empty()) target.hero.addSkillEffect(asset_.opp_sb_ef, direction);
}

void HeroSkill::damageOnce(BaseEntity& target, double damage, bool crit,
                           const std::function<void()>& completion) {
    int direction = -target.direction();
    if (data_.isSb && !asset_.opp_sb_ef.empty()) target.hero.addSkillEffect(asset_.opp_sb_ef, direction);
    auto onHit = [self = Ref<HeroSkill>(this), &target, damage, crit, completion] {
        if (damage <= 0) return;
        self->land(target, damage, crit);
        if (completion) completion();
    };
    if (asset_.opp_target_ef.empty()) return onHit();
    target.hero.addSkillEffect(asset_.opp_target_ef, direction, onHit);
}

void HeroSkill::land(BaseEntity& target, double damage, bool crit) {
    FightManager& manager = target.manager;
    if (manager.battleCompleted() || !target.hero.isActive()) return;
    int strength = data_.breakOther;
    if (strength <= 0 && (target.canInterrupt() || target.hero.act() == Figure::Act::Wait)) strength = 1;
    if (strength > 0 && target.goldenBody())
        target.stopAct();
    else if (strength > 0)
        target.stopActAndWait();
    manager.stage.playSound(asset_.hitSound);
    if (data_.isSb && asset_.shake) manager.stage.skillShake();
    target.hurt(damage, crit, strength);
    if (caster_) {
        caster_->damageMeters(damage);
        caster_->suck(damage);
        // Its own blood may have been the last.
        if (caster_) target.thorns(*caster_, damage);
    }
    if (data_.isSb && !std::exchange(flashed_, true)) manager.stage.playShanbai();
}

void HeroSkill::damageMore(BaseEntity& target, double damage, bool crit, int left,
                           std::function<void()> completion) {
    Timer next = target.manager.clock.delay(
        data_.hurtTime, [self = Ref<HeroSkill>(this), &target, damage, crit, left, completion] {
            self->damageOnce(target, damage, crit, {});
            // Its target's thorns may have ended it.
            if (!self->caster_) return;
            if (left > 1)
                self->damageMore(target, damage, crit, left - 1, completion);
            else
                completion();
        });
    if (paused_) next.pause();
    std::erase_if(followUps_, [](const Timer& timer) { return !timer.pending(); });
    followUps_.push_back(std::move(next));
}

void HeroSkill::completed(BaseEntity& target, std::optional<double> damage) {
    if (target.goldenBody()) return;
    if (damage) chainDamage(target, *damage);
    if (caster_) caster_->mainSkill.killMp(target);
    showBuffs(target, after_, damage);
}

void HeroSkill::chainDamage(BaseEntity& target, double damage) const {
    if (!target.buffEntity().any(&BuffMovie::isChain)) return;
    for (BaseEntity* mate : target.manager.getAllEntity(target, true))
        mate->buffEntity().tell(&BuffMovie::chainDamage, target, damage);
}

void HeroSkill::showBuffs(BaseEntity& target, const Buffs& buffs, std::optional<double> damage) {
    if (target.manager.battleCompleted()) return;
    Buffs applied;
    for (const Buff* buff : buffs)
        if (addBuff(target, *buff, damage)) applied.push_back(buff);
    if (!applied.empty()) target.hero.view().showBuffText(*applied.front(), applied.size());
}

bool HeroSkill::addBuff(BaseEntity& target, const Buff& buff, std::optional<double> damage) {
    enum Valid { OnField = 0, OffField = 1, Always = 2 };
    State state = target.hero.state();
    if (!target.hero.alive()) return false;
    bool onField = state == State::Active || state == State::Change;
    bool valid = data_.validType == Always || (data_.validType == OnField && onField) ||
                 (data_.validType == OffField && state == State::Rest);
    if (!valid || (state == State::Change && buff.includeFront != 1)) return false;
    BuffEntity& buffs = target.buffEntity();
    bool isDebuff = buff.buffType == BUFF_TYPE_DEBUFF;
    if (isDebuff && buffs.any(&BuffMovie::ignoreDebuff)) return false;
    double chance = buffChance(target);
    if (isDebuff) chance = std::max(0.0, chance - buffs.sum(&BuffMovie::reduceDebuffHit));
    if (!target.dice().happens(chance)) return false;

    // Another skill may have lent the buff to this one.
    const Skill* source = caster_ && buff.attachSkill > 0 ? caster_->skills.getSkillFromBuff(buff) : nullptr;
    target.addBuff(caster_, source ? *source : data_, buff, damage);
    // One who has stepped aside must come back first.
    if (!target.hero.isActive()) return true;
    if (buffs.any(&BuffMovie::limitAct)) {
        target.updateController();
        if (buffs.any(&BuffMovie::canStop)) {
            target.stopActAndWait();
            if (!buffs.any(&BuffMovie::keepStill)) target.hero.hitAndWait();
        }
    }
    if (buffs.any(&BuffMovie::stopSkill)) {
        target.updateController();
        target.interruptSkillAct();
    }
    return true;
}

double HeroSkill::buffChance(BaseEntity& target) const {
    switch (data_.bufferHitType) {
    case 1: return 100;
    case 2: return FormulaDM::physicalHitRate(target);
    case 3: return FormulaDM::magicHitRate;
    case 4: return FormulaDM::buffHitRate(target.getLevel(), data_);
    case 5: return data_.bufferHitting * 100;
    case 6: return FormulaDM::buffHitRate(target.getLevel(), data_, 20);
    case 7: return FormulaDM::buffHitRate(target.getLevel(), data_, 40);
    default: throw BattleError("HeroSkill:addBuff命中类型错误");
    }
}

bool HeroSkill::goesOn() const {
    return std::any_of(followUps_.begin(), followUps_.end(),
                       [](const Timer& timer) { return timer.pending(); });
}

void HeroSkill::pause() {
    paused_ = true;
    for (Timer& timer : followUps_) timer.pause();
}

void HeroSkill::resume() {
    paused_ = false;
    for (Timer& timer : followUps_) timer.resume();
}

void HeroSkill::depose() {
    followUps_.clear();
    caster_ = nullptr;
}
