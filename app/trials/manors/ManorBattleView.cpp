#include "trials/manors/ManorBattleView.h"

#include "battle/view/FightLabel.h"
#include "player/campaign/FightGameBO.h"
#include "player/campaign/ManorBO.h"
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
