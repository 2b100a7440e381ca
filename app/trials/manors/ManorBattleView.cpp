#include "trials/manors/ManorBattleView.h"

#include "engine/Loop.h"
#include "gamedata/Formation.h"
#include "player/campaign/FightGameBO.h"
#include "player/campaign/ManorBO.h"
#include "player/campaign/UserFightData.h"
#include "shell/Doors.h"
#include "shell/Session.h"

ManorBattleView::ManorBattleView()
    : WaveBattleView("") {
    battle().manager().rounds.setSkillPolicy(session<Formations>()[HERO_FIGHT_FOR_MANOR].skillOrder, {});
    std::vector<std::vector<Fighter>> waves;
    for (const Wave& wave : session<FightGame>().groups) waves.push_back(UserFightData::parseFighters(wave));
    setCombats(UserFightData::getPlayerFighters(HERO_FIGHT_FOR_MANOR), waves);
}

void ManorBattleView::showResult(int stars) {
    Loop::setTimeScale(1);
    ManorBO::asynEndManor(session<FightGame>().combatId, stars,
                          {this, [this, stars] { addChild(Doors::make("FightBalanceDlg", stars)); }});
}
