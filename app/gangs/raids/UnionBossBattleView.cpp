#include "gangs/raids/UnionBossBattleView.h"

#include "battle/fighter/BaseEntity.h"
#include "gangs/BossBar.h"
#include "kit/Place.h"
#include "player/battle/FightGameBO.h"
#include "shell/Global.h"

UnionBossBattleView::UnionBossBattleView(const Fight& game)
    : UnionBattleView(game, placeOfCity(game))
    , bossBar_(add<BossBar>()) {
    place(bossBar_, {GAME_SIZE_WIDTH / 2, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 90});
}

void UnionBossBattleView::showWave() {
    for (BaseEntity* enemy : battle().manager().defenders())
        if (enemy->baseData.isBoss && enemy->baseData.first) bossBar_->follow(*enemy);
}
