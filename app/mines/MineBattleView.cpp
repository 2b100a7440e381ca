#include "mines/MineBattleView.h"

#include "mines/OreBalanceDlg.h"
#include "player/mines/TreasureFightBO.h"

MineBattleView::MineBattleView()
    : LastingBattleView("bj_mine") {}

void MineBattleView::report(int stars, const Remains& remains) {
    TreasureFightBO::asynEndTreasure(stars, remains.own, remains.enemy, remains.manas,
                                     {this, [this, stars] { addChild(make<OreBalanceDlg>(stars)); }});
}
