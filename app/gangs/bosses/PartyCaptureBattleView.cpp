#include "gangs/bosses/PartyCaptureBattleView.h"

#include "battle/view/FightLabel.h"
#include "battle/view/FightTitleBar.h"
#include "player/battle/FightDoors.h"
#include "player/gangs/PartyCaptureBO.h"

PartyCaptureBattleView::PartyCaptureBattleView(const Fight& game)
    : WaveBattleView(game, "bj_capture") {
    titleBar()->disablePause();
    // Thieves carry nothing but the grain: both stay at 0.
    addDropLabels(this);
    setPreparedCombats();
}

void PartyCaptureBattleView::showResult(int stars) {
    PartyCaptureBO::asynEndCapture(
        game(), stars, {this, [this, stars] { FightDoors::open("FightBalanceDlg", game(), stars); }});
}
