#include "trials/manors/ManorBattleView.h"

#include "battle/view/FightLabel.h"
#include "player/battle/FightDoors.h"
#include "player/trials/ManorBO.h"

ManorBattleView::ManorBattleView(const Fight& game)
    : WaveBattleView(game, "bj3") {
    // Guards carry nothing: both stay at 0.
    addDropLabels(this);
    setPreparedCombats();
}

void ManorBattleView::showResult(int stars) {
    ManorBO::asynEndManor(game(), stars,
                          {this, [this, stars] { FightDoors::open("FightBalanceDlg", game(), stars); }});
}
