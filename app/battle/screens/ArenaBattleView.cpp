#include "battle/screens/ArenaBattleView.h"

#include "battle/view/FightTitleBar.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/battle/ModeRow.h"
#include "player/arena/ArenaBO.h"
#include "player/battle/FightDoors.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"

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

void ArenaBattleView::waveIsOver(Battle::Result result) {
    end(result == Battle::Won ? 1 : 0);
}

void ArenaBattleView::showResult(int stars) {
    ArenaBO::asynEndJJC(game(), stars,
                        {this, [this, stars] { FightDoors::open("ArenaBalanceDlg", game(), stars); }});
}
