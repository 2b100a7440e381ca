#include "battle/field/Spotlight.h"

#include "battle/field/FightManager.h"
#include "battle/field/Stage.h"

#include <utility>

void Spotlight::reset() {
    scenePaused_ = sbScenePaused_ = false;
}

void Spotlight::freezeScene(BaseEntity& caster, bool dark) {
    if (std::exchange(scenePaused_, true)) return;
    if (pauseTimer) pauseTimer(true);
    if (dark) manager_.showBgMask(true, &caster);
    manager_.pauseAll(&caster);
}

void Spotlight::pauseScene(BaseEntity& caster) {
    freezeScene(caster, true);
}

void Spotlight::pauseHelpSbScene(BaseEntity& caster) {
    freezeScene(caster, false);
}

void Spotlight::pauseSbScene(BaseEntity& caster) {
    freezeScene(caster, false);
    if (std::exchange(sbScenePaused_, true)) return;
    manager_.stage.playBisha([this, &caster] {
        if (!sbScenePaused_) return;
        manager_.showBgMask(true, &caster);
        manager_.stage.playSuduxian(true);
    });
}

void Spotlight::resumeScene(BaseEntity& caster) {
    if (!std::exchange(scenePaused_, false)) return;
    manager_.showBgMask(false, &caster);
    manager_.resumeAll(&caster);
    if (pauseTimer) pauseTimer(false);
}

void Spotlight::resumeSbScene(BaseEntity& caster) {
    resumeScene(caster);
    if (!std::exchange(sbScenePaused_, false)) return;
    manager_.showBgMask(false, &caster);
    manager_.stage.playSuduxian(false);
}
