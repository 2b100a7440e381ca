#pragma once

#include "battle/clock/TimeData.h"
#include "protocol/Lineup.h"

#include <array>
#include <functional>
#include <optional>
#include <vector>

class BaseEntity;

/// What the two fighters of each lane share: the energy for main skills, and the rest after one. And whether
/// the player's fighters cast by themselves.
class FightInfo {
public:
    explicit FightInfo(TimeUtil& clock);

    using Energies = ByLane<double>;
    const Energies& attack() const { return mp_[0]; }
    const Energies& defence() const { return mp_[1]; }
    void setMp(const Energies& attack, const Energies& defence) { mp_ = {attack, defence}; }
    void clearDefenceMp() { mp_[1] = {}; }

    double getMp(const BaseEntity& entity) const;
    void setMp(const BaseEntity& entity, double mp);
    /// Up to 900; there is no least.
    void addMp(BaseEntity& entity, double mp);
    void reduceMp(BaseEntity& entity, double mp) { addMp(entity, -mp); }

    /// The lane casts nothing for so many seconds.
    void setRestTime(const BaseEntity& entity, double seconds);
    /// What is left of it.
    double getRestTime(const BaseEntity& entity) const;

    bool autoFlag() const { return autoFlag_; }
    void setAutoFlag(bool on) { autoFlag_ = on; }

    /// Whether a fighter can cast its main skill now.
    bool isReady(const BaseEntity& entity) const;
    /// The same; and one that is ready draws the chance of its divine weapon, once for each cast.
    bool canSkill(BaseEntity& entity) const;
    /// Called when a fighter becomes ready, a moment later.
    void setMpCallback(std::function<void(BaseEntity&)> callback) { canSkillCallback_ = std::move(callback); }

private:
    template<class T>
    using BySide = std::array<ByLane<T>, 2>;
    template<class T>
    static auto& at(T& lanes, const BaseEntity& entity);
    void updateMpCallback(BaseEntity& entity);

    TimeUtil& clock_;
    BySide<double> mp_ = {};
    BySide<std::optional<TimeData>> restTime_;
    bool autoFlag_ = false;
    std::function<void(BaseEntity&)> canSkillCallback_;
    std::vector<Timer> mpTimers_;
};
