#include "battle/skills/SkillManager.h"

#include "battle/field/Movements.h"
#include "battle/field/Stage.h"
#include "battle/fighter/BaseEntity.h"

SkillManager::SkillManager(TimeUtil& clock, Stage& stage)
    : clock_(clock)
    , stage_(stage) {}

void SkillManager::showScreenSkill(const BaseEntity& caster, const std::vector<BaseEntity*>& targets,
                                   const SkillAsset& asset, const OnHit& onHit) {
    double speed = caster.hero.freq();
    stage_.playScreenSkill(asset.screen_ef, speed, caster, targets);
    // The god of war strikes each target with a figure of his own.
    const std::string striking = asset.screen_ef == "ZhanShenMovie" ? "skill_lvbu_zskw" : asset.screen_ef;
    double before = Movements::atSpeed(Movements::length(striking, "strike", "start"), speed);
    keep(clock_.delay(before, [targets, onHit] {
        for (BaseEntity* target : targets) onHit(*target);
    }));
}

void SkillManager::showCustomSkill(const BaseEntity& caster, const std::vector<BaseEntity*>& targets,
                                   const SkillAsset& asset, const OnHit& onHit) {
    double seconds = Movements::length(asset.custom_ef, "strike", "start") +
                     Movements::length(asset.custom_ef, "strike", "hit");
    for (BaseEntity* target : targets) {
        stage_.playScreenSkill(asset.custom_ef, 1, caster, {target});
        keep(clock_.delay(seconds, [target, onHit] { onHit(*target); }));
    }
}

void SkillManager::keep(Timer timer) {
    std::erase_if(running_, [](const Timer& timer) { return !timer.pending(); });
    running_.push_back(std::move(timer));
}

void SkillManager::pause() {
    for (Timer& timer : running_) timer.pause();
    stage_.pauseSkills();
}

void SkillManager::resume() {
    for (Timer& timer : running_) timer.resume();
    stage_.resumeSkills();
}

void SkillManager::stop() {
    running_.clear();
    stage_.stopSkills();
}
