#include "gangs/raids/UnionBossBattleView.h"

#include "battle/fighter/BaseEntity.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/gangs/GangCombatDM.h"
#include "gangs/BossBar.h"
#include "kit/Place.h"
#include "player/battle/FightGameBO.h"
#include "shell/Global.h"

namespace {

Ref<Node> portraitOfBoss(const Fight& game) {
    const GangCombat* combat = GangCombatDM::getCombatDataById(game->combatId);
    auto frame = make<Sprite>(commonImage("info_bg_42.png"));
    frame->setScale(0.62);
    if (!combat) return frame;
    std::string boss = GangCombatDM::getSection(combat->sectionId).bossPic;
    place(frame->add<Sprite>("image/head/" + boss + ".png"), middleOf(frame.get()))->setScale(0.7);
    return frame;
}

} // namespace

UnionBossBattleView::UnionBossBattleView(const Fight& game)
    : UnionBattleView(game, placeOfCity(game))
    , bossBar_(add<BossBar>(portraitOfBoss(game))) {
    place(bossBar_, {GAME_SIZE_WIDTH / 2, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 90});
}

void UnionBossBattleView::showWave() {
    for (BaseEntity* enemy : battle().manager().defenders())
        if (enemy->baseData.isBoss && enemy->baseData.first) bossBar_->follow(*enemy);
}
