#pragma once

#include "battle/buffs/BuffFormula.h"
#include "engine/world/Ref.h"
#include "gamedata/battle/FormulaDM.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/Attribute.h"

#include <optional>

class BaseEntity;

/// Where a buff comes from.
struct BuffSource {
    BaseEntity* caster; ///< nobody for scene buffs
    const Skill* skill;
    const Buff* buff;
    std::optional<double> damage = {}; ///< that the hit which brought it has done
};

/// A buff, debuff or instant effect at work on a fighter. The rules ask it their questions; each kind answers
/// the few that it is about, and to all others as if it weren't there.
class BuffMovie : public RefCounted {
public:
    BuffMovie(BaseEntity& entity, const BuffSource& source);

    const Buff& buffData() const { return *source_.buff; }
    /// The effect that its skill has besides: of a ghost that appears.
    std::string extendEffect() const;
    BaseEntity& entity() const { return entity_; }
    /// Hidden and idle while its fighter has stepped aside.
    bool hadFreeze() const { return hadFreeze_; }
    /// Seen only at work, by `FigureView::playBuff`; others all the time.
    virtual bool isQuiet() const { return false; }
    /// The most of it that is left, in ticks; 0 for one without end.
    int timeTickValue() const { return left_.value_or(getTimeValue(1)); }

    /// It is applied once more: it lasts from now on, and some grow.
    virtual void update(const BuffSource& source);
    /// One tick; true at its end.
    virtual bool onTick() { return reduceTime(); }
    /// Counts down; true when its time is up.
    bool reduceTime();
    void freeze(bool on) { hadFreeze_ = on; }
    /// Another skill of the caster's makes it stronger.
    void setImpBuff(const BuffFormula& formula) { improvement_ = formula; }

    virtual void pause() {}
    virtual void resume() {}
    /// It has left its fighter.
    virtual void stop() {}

    // Control of its holder.
    virtual bool limitAct() const { return false; }
    virtual bool keepStill() const { return false; }
    virtual bool canStop() const { return false; }
    virtual bool limitSkill() const { return false; }
    virtual bool stopSkill() const { return false; }

    // What its holder is worth.
    virtual double buffAddition(double /*base*/, Attribute /*kind*/) { return 0; }
    virtual double changeAttribute(double value) const { return value; }
    virtual double getFreqencyRate(double rate) const { return rate; }
    virtual double actMp(double /*mp*/) const { return 0; }
    virtual double hurtMp(double /*mp*/) const { return 0; }
    virtual double reduceCD(double /*cooldown*/) const { return 0; }
    virtual double canReduceMp() const { return 0; }

    // When its holder strikes.
    virtual bool ignoreDodge() const { return false; }
    virtual double addDamage(double /*damage*/, FormulaType /*kind*/) const { return 0; }
    virtual double ignorePhysicalDefence(double /*defence*/) const { return 0; }
    virtual double ignoreMagicDefence(double /*defence*/) const { return 0; }

    // When its holder is struck.
    virtual bool mustHit() const { return false; }
    virtual double hitRate() const { return 1; }
    virtual bool avoidHurt(FormulaType /*kind*/) const { return false; }
    virtual double reduceDamage(double /*damage*/, FormulaType /*kind*/) const { return 0; }
    virtual double absorbDamage(double /*damage*/, FormulaType /*kind*/) { return 0; }
    virtual double reduceDamageForCondition(double /*damage*/) const { return 0; }
    virtual double thorns(double /*damage*/) const { return 0; }
    virtual bool ignoreDebuff() const { return false; }
    virtual double reduceDebuffHit() const { return 0; }

    // When others of its holder's side are struck or fall.
    virtual double damageTransferRate(BaseEntity& /*target*/, BaseEntity& /*attacker*/,
                                      const Formula& /*formula*/, int /*skillLevel*/) {
        return 1;
    }
    virtual bool isChain() const { return false; }
    virtual void chainDamage(BaseEntity& /*source*/, double /*damage*/) {}
    virtual void deathForBuff() {}

    // A second life.
    virtual bool canRelive() const { return false; }
    virtual double relive(double /*maxHp*/) { return 0; }

protected:
    double getFormulaValue(double value, int position = 1) const;
    int getTimeValue(int position) const;
    /// What the improvement adds this time: it may take a chance.
    double getImproveValue(double value) const;
    /// Its hits or wounds count for its caster.
    void damageMeters(double damage) const;

    BaseEntity& entity_;
    BuffSource source_ = {};
    std::optional<BuffFormula> improvement_;
    int addCount_ = 1;

private:
    BuffFormula formula_;
    std::optional<int> left_;
    bool hadFreeze_ = false;
};

/// The effect that a buff has, by its type and number. An unknown one is an error of the tables.
Ref<BuffMovie> createBuffClass(BaseEntity& entity, const BuffSource& source);
