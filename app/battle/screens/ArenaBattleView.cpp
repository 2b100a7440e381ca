#include "battle/screens/ArenaBattleView.h"

#include "battle/view/FightTitleBar.h"
#include "gamedata/battle/Formation.h"
#include "player/arena/ArenaBO.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "shell/Doors.h"
#include "shell/Session.h"

#include <algorithm>

ArenaBattleView::ArenaBattleView()
    : ArenaBattleView(UserFightData::getPlayerFighters(HERO_FIGHT_FOR_ARENA_ATK), false) {}

ArenaBattleView::ArenaBattleView(const std::vector<Fighter>& attackers, bool watched)
    : WaveBattleView("bjw") {
    const FightGame& game = session<FightGame>();
    if (watched)
        hideHeads();
    else
        titleBar()->disablePause();
    lockAutoFight();
    battle().manager().rounds.setSkillPolicy(session<Formations>()[FightGameBO::getHeroFightFor()].skillOrder,
                                             game.enemyStrategy);
    Wave defenders = game.groups.empty() ? Wave() : game.groups.front();
    UserFightData::addBonds(defenders);
    setCombats(attackers, {UserFightData::parseFighters(defenders)});
}

void ArenaBattleView::showResult(int stars) {
    int won = std::min(stars, 1);
    ArenaBO::asynEndJJC(won, {this, [this, won] { addChild(Doors::make("ArenaBalanceDlg", won)); }});
}
