#pragma once

#include "battle/fighter/SkillSet.h"
#include "engine/world/Ref.h"
#include "gamedata/battle/BuffDM.h"
#include "gamedata/battle/FormulaDM.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

class BaseEntity;
class Timer;

/// One use of a skill, from the moment at which it takes effect: whom it strikes, how hard, and what it leaves
/// on them. The order of its steps is part of every battle, since many draw a random number.
class HeroSkill : public RefCounted {
public:
    /// Some skills are given their one target.
    HeroSkill(BaseEntity& caster, const FighterSkill& skill, BaseEntity* target = nullptr);
    ~HeroSkill() override;

    void start(double damageFactor = 1);
    /// More hits will follow.
    bool goesOn() const;
    void pause();
    void resume();
    /// What has already left the caster still strikes, but nothing follows.
    void depose();

private:
    using Buffs = std::vector<const Buff*>;

    void sortBuffs();
    std::vector<BaseEntity*> findTargets();
    std::vector<BaseEntity*> getBuffTargets(const Buff& buff) const;
    void showSkill(const std::vector<BaseEntity*>& targets);
    void damageInstant(BaseEntity& target);
    /// `damage` is absent for skills that do none.
    void completed(BaseEntity& target, std::optional<double> damage);
    bool hits(BaseEntity& target) const;
    void noDamage(BaseEntity& target) const;
    void damageOnce(BaseEntity& target, double damage, bool crit, const std::function<void()>& completion);
    void land(BaseEntity& target, double damage, bool crit);
    void damageMore(BaseEntity& target, double damage, bool crit, int left, std::function<void()> completion);
    void chainDamage(BaseEntity& target, double damage) const;
    void showBuffs(BaseEntity& target, const Buffs& buffs, std::optional<double> damage);
    bool addBuff(BaseEntity& target, const Buff& buff, std::optional<double> damage);
    double buffChance(BaseEntity& target) const;

    BaseEntity* caster_; ///< nobody once it is deposed
    const FighterSkill& skill_;
    const Skill& data_;
    const SkillAsset& asset_;
    BaseEntity* givenTarget_;
    const Formula* formula_ = nullptr;
    double damageFactor_ = 1;
    Buffs before_; ///< for the caster itself
    Buffs after_;  ///< for each target
    std::vector<Timer> followUps_;
    bool paused_ = false;
    bool flashed_ = false; ///< a divine weapon lights up the field once
};
