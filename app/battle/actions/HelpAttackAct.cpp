#include "battle/actions/HelpAttackAct.h"

#include "battle/field/FightManager.h"
#include "battle/fighter/BaseEntity.h"

HelpAttackAct::HelpAttackAct(BaseEntity& entity, const FighterSkill& skill, BaseEntity& front)
    : MainSkillAct(entity, skill)
    , front_(front) {
    delayTimeValue_ = 0;
}

void HelpAttackAct::start() {
    if (holdsScene()) {
        entity_.hero.spotlight(true);
        if (skill_.data.isSb)
            entity_.manager.spotlight.pauseHelpSbScene(entity_);
        else
            entity_.manager.spotlight.pauseScene(entity_);
    }
    front_.leave();
    front_.hero.resume();
    front_.hero.darken(false);
    front_.hero.toLayer(false);
    front_.hero.jumpBack(false, {});
    front_.buffEntity().freeze(true);

    entity_.foes.acceptOpp(front_.foes);
    entity_.hero.setNewPiece(front_.hero.piece());
    entity_.join();
    entity_.hero.updatePos();
    entity_.hero.toLayer(true);
    entity_.hero.jumpIn([self = Ref<HelpAttackAct>(this)] { self->landed(); });
}

void HelpAttackAct::landed() {
    entity_.fight();
    entity_.help();
    notInterrupt_ = false;
    MainSkillAct::start();
}

void HelpAttackAct::completed() {
    helpComplete();
}

void HelpAttackAct::helpComplete() {
    if (std::exchange(hadCompleted_, true)) return;
    constexpr double leaving = 0.25;
    entity_.hero.rest();
    entity_.hero.out(leaving, [&entity = entity_] {
        entity.helpFinish();
        entity.nextAction();
    });
    front_.hero.jumpBack(true, [&front = front_] {
        front.comeBack();
        front.buffEntity().freeze(false);
        front.nextAction();
    });
}

void HelpAttackAct::stop() {
    if (notInterrupt_ && !entity_.manager.battleCompleted()) return;
    MainSkillAct::stop();
    helpComplete();
}
