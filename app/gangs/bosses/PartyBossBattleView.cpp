#include "gangs/bosses/PartyBossBattleView.h"

#include "battle/fighter/BaseEntity.h"
#include "battle/view/FightTitleBar.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gangs/BossBar.h"
#include "gangs/UnionBalanceDlg.h"
#include "kit/Place.h"
#include "player/gangs/PartyBossBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"

PartyBossBattleView::PartyBossBattleView(const Fight& game)
    : WaveBattleView(game, "bj_captureBoss")
    , bossBar_(add<BossBar>(make<Sprite>(commonImage("gang/boss1.png")))) {
    place(bossBar_, {GAME_SIZE_WIDTH / 2, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 90});
    titleBar()->disablePause();
    setAccelEnabled();
    setPreparedCombats();
    for (BaseEntity* enemy : battle().manager().defenders())
        if (enemy->baseData.isBoss) bossBar_->follow(*enemy);
}

void PartyBossBattleView::showResult(int stars) {
    auto report = [this, stars](const PartyBossBO::Damage& done) {
        make<UnionBalanceDlg>(game(), stars, done.percent, done.damage)->open();
        TKGame::onEvnt("BossBattleTime", Value::record({{"time", *battle().timeLeft()}}));
        TKGame::onEvnt("BossBattleCount", Value::record({{"lordId", session<Lord>().lordId}}));
    };
    PartyBossBO::asynEndBoss(game(), static_cast<int64_t>(bossBar_->getHp()), stars, {this, report});
}
