#include "battle/screens/ArenaBattleView.h"

#include "battle/view/FightTitleBar.h"
#include "gamedata/battle/ModeRow.h"
#include "player/arena/ArenaBO.h"
#include "player/battle/FightDoors.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"

#include <algorithm>

ArenaBattleView::ArenaBattleView(const Fight& game)
    : ArenaBattleView(game, false) {}

ArenaBattleView::ArenaBattleView(const Fight& game, bool watched)
    : WaveBattleView(game, "bjw") {
    if (watched)
        hideHeads();
    else
        titleBar()->disablePause();
    lockAutoFight();
    battle().manager().rounds.setSkillPolicy(UserFightData::getMySkillOrder(*game), game->enemyStrategy);
    Wave defenders = game->groups.empty() ? Wave() : game->groups.front();
    UserFightData::addBonds(defenders);
    setCombats(UserFightData::getPlayerFighters(*game),
               {UserFightData::parseFighters(defenders, modeRow(game->viewFor).wounds)});
}

void ArenaBattleView::showResult(int stars) {
    int won = std::min(stars, 1);
    ArenaBO::asynEndJJC(game(), won,
                        {this, [this, won] { addChild(FightDoors::make("ArenaBalanceDlg", game(), won)); }});
}
