#include "trials/tower/DemonTowerView.h"

#include "player/battle/FightGameBO.h"
#include "player/trials/TowerBO.h"
#include "shell/Doors.h"
#include "shell/Session.h"

DemonTowerView::DemonTowerView()
    : LastingBattleView("bj_tower") {}

void DemonTowerView::report(int stars, const Remains& remains) {
    TowerBO::asynEndTower(session<FightGame>().combatId, stars, remains.own, remains.enemy, remains.manas,
                          {this, [this](int rated) { addChild(Doors::make("FightBalanceDlg", rated)); }});
}
