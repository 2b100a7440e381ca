#include "trials/manors/ManorBattleView.h"

#include "battle/view/FightLabel.h"
#include "player/battle/FightGameBO.h"
#include "player/trials/ManorBO.h"
#include "shell/Doors.h"
#include "shell/Session.h"

ManorBattleView::ManorBattleView()
    : WaveBattleView("bj3") {
    // Guards carry nothing: both stay at 0.
    addDropLabels(this);
    setPreparedCombats();
}

void ManorBattleView::showResult(int stars) {
    ManorBO::asynEndManor(session<FightGame>().combatId, stars,
                          {this, [this, stars] { addChild(Doors::make("FightBalanceDlg", stars)); }});
}
