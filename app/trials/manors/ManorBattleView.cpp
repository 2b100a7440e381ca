#include "trials/manors/ManorBattleView.h"

#include "engine/Loop.h"
#include "player/campaign/FightGameBO.h"
#include "player/campaign/ManorBO.h"
#include "shell/Doors.h"
#include "shell/Session.h"

ManorBattleView::ManorBattleView()
    : WaveBattleView("bj3") {
    setPreparedCombats();
}

void ManorBattleView::showResult(int stars) {
    Loop::setTimeScale(1);
    ManorBO::asynEndManor(session<FightGame>().combatId, stars,
                          {this, [this, stars] { addChild(Doors::make("FightBalanceDlg", stars)); }});
}
