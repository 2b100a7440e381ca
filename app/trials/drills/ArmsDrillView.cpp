#include "trials/drills/ArmsDrillView.h"

#include "battle/BattleError.h"
#include "battle/fighter/BaseEntity.h"
#include "battle/view/FightLabel.h"
#include "engine/world/Loop.h"
#include "gamedata/battle/FightDM.h"
#include "gamedata/battle/Fighter.h"
#include "kit/Place.h"
#include "player/battle/FightDoors.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/trials/TrialBO.h"
#include "shell/Global.h"

namespace {

/// Over the upper edge of the screen, from where the enemies drop in.
constexpr double Above = 760;

} // namespace

ArmsDrillView::ArmsDrillView(const Fight& game)
    : FightView(game, "bj_mrz" + std::to_string(game->viewFor - VIEW_FOR_YANWU_MUREN + 1))
    , scoreLabel_(add<FightLabel>("fight/fight_score.png")) {
    place(scoreLabel_, {GAME_SIZE_WIDTH - 190, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 30});
    scoreLabel_->createFlash();
    setAccelEnabled();
    battle().endless = true;
    battle().onContinue = [this](BaseEntity& fallen) { count(fallen); };
    battle().onComplete = [this](Battle::Result) { delayShow(0.8, [this] { showResult(); }); };
    enter();
    battle().start();
    battle().startTimer(FightDM::drillTime);
}

void ArmsDrillView::enter() {
    for (const Wave& wave : game()->groups) enemies_ = UserFightData::parseFighters(wave);
    FightManager& manager = battle().manager();
    manager.rounds.setSkillPolicy(UserFightData::getMySkillOrder(*game()), {});
    std::vector<Fighter> fighters = UserFightData::getPlayerFighters(*game()), enemies;
    for (const Fighter& fighter : fighters) {
        // Every hero draws an enemy, but a lane has room for one: others would hang above it for ever.
        Fighter enemy = createEnemy(fighter.pt);
        if (fighter.first) enemies.push_back(enemy);
    }
    setFighters(fighters, enemies);
    for (BaseEntity* fighter : manager.attackers()) fighter->lockAtRow = true;
    for (BaseEntity* enemy : manager.defenders())
        enemy->hero.placeAt({manager.getMoveToPiece(*enemy, enemy->lane(), Piece::MAX_COL).getPos().x, Above});
}

Fighter ArmsDrillView::createEnemy(int lane) {
    auto drawn = battle().manager().dice.randomInt(0, static_cast<int64_t>(enemies_.size()) - 1);
    if (!drawn) throw BattleError("机关营没有敌人");
    Fighter enemy = enemies_[static_cast<size_t>(*drawn)];
    enemy.pt = enemy.index = lane;
    enemy.first = true;
    return enemy;
}

void ArmsDrillView::count(BaseEntity& fallen) {
    score_ += FightDM::drillScore;
    scoreLabel_->updateValue(std::to_string(score_));
    if (fallen.direction() > 0)
        battle().manager().exchangeDown(fallen);
    else
        battle().replace(fallen, [this](int lane) { return createEnemy(lane); });
}

void ArmsDrillView::showResult() {
    Loop::setTimeScale(1);
    TrialBO::asynEnd(game(), score_, {this, [this] { FightDoors::open("FightBalanceDlg", game(), score_); }});
}
