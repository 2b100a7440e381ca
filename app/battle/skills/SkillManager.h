#pragma once

#include "battle/clock/TimeUtil.h"

#include <functional>
#include <vector>

class BaseEntity;
class Stage;
struct SkillAsset;

/// The effects that a skill plays over the whole field, or over each target, before it strikes.
class SkillManager {
public:
    SkillManager(TimeUtil& clock, Stage& stage);

    using OnHit = std::function<void(BaseEntity& target)>;
    /// One effect for all; they are struck together.
    void showScreenSkill(const BaseEntity& caster, const std::vector<BaseEntity*>& targets,
                         const SkillAsset& asset, const OnHit& onHit);
    /// One for each, which strikes as it ends.
    void showCustomSkill(const BaseEntity& caster, const std::vector<BaseEntity*>& targets,
                         const SkillAsset& asset, const OnHit& onHit);

    void pause();
    void resume();
    void stop();

private:
    void keep(Timer timer);

    TimeUtil& clock_;
    Stage& stage_;
    std::vector<Timer> running_;
};
