#include "battle/actions/MainSkillAct.h"

#include "battle/field/FightManager.h"
#include "battle/field/Stage.h"
#include "battle/fighter/BaseEntity.h"

bool MainSkillAct::holdsScene() const {
    return entity_.isManual() && !entity_.manager.locked;
}

void MainSkillAct::start() {
    FightManager& manager = entity_.manager;
    if (entity_.isManual() || skill_.data.isSb) entity_.hero.bigSize();
    if (!holdsScene()) return SkillAct::start();
    entity_.hero.spotlight(true);
    if (!skill_.data.isSb) {
        manager.spotlight.pauseScene(entity_);
        return SkillAct::start();
    }
    constexpr double bannerTime = 0.85;
    manager.spotlight.pauseSbScene(entity_);
    banner_ = manager.clock.delay(bannerTime, [this] {
        entity_.manager.stage.scaleScene(true);
        SkillAct::start();
    });
}

void MainSkillAct::continueAction() {
    FightManager& manager = entity_.manager;
    entity_.hero.normalSize();
    entity_.hero.spotlight(false);
    if (!holdsScene()) return;
    if (!skill_.data.isSb) return manager.spotlight.resumeScene(entity_);
    manager.stage.scaleScene(false);
    manager.spotlight.resumeSbScene(entity_);
}

void MainSkillAct::pause() {
    banner_.pause();
    SkillAct::pause();
}

void MainSkillAct::resume() {
    banner_.resume();
    SkillAct::resume();
}

void MainSkillAct::stop() {
    banner_.stop();
    continueAction();
    SkillAct::stop();
}
