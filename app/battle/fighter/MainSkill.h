#pragma once

#include "battle/clock/TimeData.h"

#include <optional>

class BaseEntity;
struct FighterSkill;
struct Skill;

/// What a fighter's main skill waits for: energy, which its lane shares, and the cooldown. The divine weapon
/// may strike in its place.
class MainSkill {
public:
    explicit MainSkill(BaseEntity& entity)
        : entity_(entity) {}

    /// Nothing for one that has no main skill.
    std::optional<double> getNeedMp() const;
    void addMp(double energy);
    void reduceMp();
    /// For a blow, for damage taken, for who has fallen by this fighter.
    void actMp();
    void hurtMp(double damage);
    void killMp(BaseEntity& target);
    /// Between waves; what was gained.
    double manaRegen();

    double getSkillCdTime() const;
    bool cdFinished() const { return !cdTimeData_ || cdTimeData_->getTime() <= 0; }
    /// What is left of the cooldown, nothing before the first cast.
    const std::optional<TimeData>& cdTimeData() const { return cdTimeData_; }
    void setCool(const Skill& skill);
    bool hadLimitMainSkill() const;

    /// Throws the dice, once for each cast: whether the divine weapon's skill comes in its place.
    bool canDoSbSkill();
    bool sbSkillEable() const { return sbSkillEable_; }
    /// That skill, if it is due.
    const FighterSkill* triggerShenbingSkill();
    /// The next cast draws anew.
    void forgetWeapon() { judgeSb_ = false; }

private:
    BaseEntity& entity_;
    std::optional<TimeData> cdTimeData_;
    bool sbSkillEable_ = false;
    bool judgeSb_ = false;
    bool hadKill_ = false; ///< by whom it fell has been rewarded
};
