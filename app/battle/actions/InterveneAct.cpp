#include "battle/actions/InterveneAct.h"

#include "battle/field/FightManager.h"
#include "battle/field/Stage.h"
#include "battle/fighter/BaseEntity.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"

void InterveneAct::start() {
    entity_.join();
    entity_.hero.updatePos();
    entity_.hero.topLayer();
    entity_.hero.jumpIn([self = Ref<InterveneAct>(this)] { self->landed(); });
    entity_.manager.stage.playSound(HeroDM::getHeroView(entity_.kind().asset)["change"].toText());
}

void InterveneAct::landed() {
    entity_.fight();
    entity_.defaultSkill();
    if (!stopped_) entity_.nextAction();
}
