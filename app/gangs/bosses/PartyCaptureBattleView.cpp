#include "gangs/bosses/PartyCaptureBattleView.h"

#include "battle/view/FightLabel.h"
#include "battle/view/FightTitleBar.h"
#include "player/battle/FightGameBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "shell/Doors.h"
#include "shell/Session.h"

PartyCaptureBattleView::PartyCaptureBattleView()
    : WaveBattleView("bj_capture") {
    titleBar()->disablePause();
    // Thieves carry nothing but the grain: both stay at 0.
    addDropLabels(this);
    setPreparedCombats();
}

void PartyCaptureBattleView::showResult(int stars) {
    PartyCaptureBO::asynEndCapture(session<FightGame>().combatId, stars,
                                   {this, [this, stars] { addChild(Doors::make("FightBalanceDlg", stars)); }});
}
