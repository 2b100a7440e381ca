#include "trials/tower/DemonTowerView.h"

#include "player/battle/FightDoors.h"
#include "player/trials/TowerBO.h"

DemonTowerView::DemonTowerView(const Fight& game)
    : LastingBattleView(game, "bj_tower") {
    setPreparedCombats();
}

void DemonTowerView::report(int stars, const Remains& remains) {
    TowerBO::asynEndTower(game(), stars, remains.own, remains.enemy, remains.manas,
                          {this, [this, stars] { FightDoors::open("FightBalanceDlg", game(), stars); }});
}
