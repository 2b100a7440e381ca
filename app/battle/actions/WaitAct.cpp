#include "battle/actions/WaitAct.h"

#include "battle/field/FightManager.h"
#include "battle/fighter/BaseEntity.h"

WaitAct::WaitAct(BaseEntity& entity, double seconds)
    : BaseAction(entity)
    , seconds_(seconds) {}

void WaitAct::start() {
    timer_ = entity_.manager.clock.delay(seconds_, [this] { entity_.nextAction(); });
}
