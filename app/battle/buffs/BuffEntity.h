#pragma once

#include "battle/buffs/BuffMovie.h"
#include "battle/buffs/SkillBuffData.h"
#include "battle/clock/TimeUtil.h"

#include <vector>

/// All that acts on one fighter: its buffs, debuffs and instant effects, and what makes its skills stronger.
class BuffEntity {
public:
    explicit BuffEntity(BaseEntity& entity);
    ~BuffEntity();

    /// On the field, and off it: there its buffs only run out.
    void active();
    void rest();
    bool resting() const { return resting_; }
    void pause();
    void resume();
    /// While its fighter has stepped aside.
    void freeze(bool on);
    /// Ends everything but what lasts.
    void clear();

    /// Adds a buff, or renews the same one.
    void addView(const BuffSource& source);
    void addSkillBuff(const BuffSource& source);
    /// Other buffs of this fighter's are stronger from now on.
    void setImpBuffs(const Skill& skill, const std::vector<const Buff*>& buffs);
    void disBuff();
    void disDeBuff();

    using List = std::vector<Ref<BuffMovie>>;
    const List& buffs() const { return buffs_; }
    const List& debuffs() const { return debuffs_; }
    bool hasDebuff() const { return !debuffs_.empty(); }

    // What they all together say; see `BuffMovie`.
    bool limitAct() const;
    bool keepStill() const;
    bool canStop() const;
    bool limitSkill() const;
    bool stopSkill() const;
    double buffAddition(double base, Attribute kind) const;
    double changeAttribute(double value) const;
    double getFreqencyRate(double rate) const;
    double actMp(double mp) const;
    double hurtMp(double mp) const;
    double reduceCD(double cooldown) const;
    double canReduceMp() const;
    bool ignoreDodge() const;
    double addDamage(double damage, FormulaType kind) const;
    double ignorePhysicalDefence(double defence) const;
    double ignoreMagicDefence(double defence) const;
    double damageAddition(double damage, int64_t skillId, const BaseEntity& target) const;
    bool mustHit() const;
    double hitRate() const;
    bool avoidHurt(FormulaType kind) const;
    double reduceDamage(double damage, FormulaType kind) const;
    double absorbDamage(double damage, FormulaType kind) const;
    double reduceDamageForCondition(double damage) const;
    double thorns(double damage) const;
    bool ignoreDebuff() const;
    double reduceDebuffHit() const;
    double damageTransferRate(BaseEntity& target, BaseEntity& attacker, const Formula& formula,
                              int skillLevel) const;
    bool isChain() const;
    void chainDamage(BaseEntity& source, double damage) const;
    void deathForBuff() const;
    /// Nothing when it can't come back to life.
    BuffMovie* getReliveBuff() const;

private:
    struct Improvement {
        int64_t buffId;
        BuffFormula formula;
    };

    void onTick();
    void tick(List& list);
    void add(List& list, const BuffSource& source);
    void remove(List& list, const Ref<BuffMovie>& buff);
    void disperse(List& list);
    const BuffFormula* findImprovement(const Buff& buff) const;

    BaseEntity& entity_;
    List buffs_;
    List debuffs_;
    List magics_;
    std::vector<SkillBuffData> skillBuffs_;
    std::vector<Improvement> improvements_;
    Timer clock_;
    bool resting_ = true;
};
