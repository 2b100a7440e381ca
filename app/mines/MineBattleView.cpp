#include "mines/MineBattleView.h"

#include "mines/OreBalanceDlg.h"
#include "player/mines/TreasureFightBO.h"

MineBattleView::MineBattleView(const Fight& game)
    : LastingBattleView(game, "bj_mine") {
    setPreparedCombats();
}

void MineBattleView::report(int stars, const Remains& remains) {
    TreasureFightBO::asynEndTreasure(game(), stars, remains.own, remains.enemy, remains.manas,
                                     {this, [this, stars] { make<OreBalanceDlg>(game(), stars)->open(); }});
}
