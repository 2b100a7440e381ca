#include "battle/screens/CombatBattleView.h"

#include "battle/fighter/BaseEntity.h"
#include "battle/view/FightBackView.h"
#include "battle/view/FightLabel.h"
#include "battle/view/MagicFindView.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/campaign/CombatDM.h"
#include "kit/text/NumberHelper.h"
#include "player/battle/FightDoors.h"
#include "player/battle/FightGameBO.h"
#include "player/campaign/CombatBO.h"

namespace {

std::string placeOf(const Fight& game) {
    const Combat* combat = CombatDM::getById(game->combatId);
    return combat ? combat->pic : "";
}

} // namespace

CombatBattleView::CombatBattleView(const Fight& game)
    : CombatBattleView(game, placeOf(game)) {
    setAccelEnabled();
    setPreparedCombats();
}

CombatBattleView::CombatBattleView(const Fight& game, const std::string& background)
    : WaveBattleView(game, background) {
    addDrops();
    battle().onHeroDie = [this](BaseEntity& entity) {
        if (entity.direction() < 0) dropView_->showMF(field()->onScreen(entity));
    };
}

void CombatBattleView::addDrops() {
    auto [boxes, coins] = addDropLabels(this);
    bxLabel_ = boxes;
    coinLabel_ = coins;
    for (FightLabel* label : {bxLabel_, coinLabel_}) label->createFlash();

    int enemies = 0;
    for (const Wave& wave : game()->groups)
        for (const std::optional<Fighter>& enemy : wave) enemies += enemy.has_value();
    dropView_ = add<MagicFindView>(game()->awards.drop, enemies, game()->awards.coin,
                                   bxLabel_->position() - Vec2{60, 0});
    dropView_->setZ(DropsZ);
    dropView_->whenBoxComes([this] { bxLabel_->updateValue(std::to_string(++bxCount_)); });
    dropView_->whenCoinsCome([this](double coins) {
        coinCount_ += coins;
        coinLabel_->updateValue(NumberHelper::whole(coinCount_));
    });
}

void CombatBattleView::pickUp() {
    dropView_->pickupAllRemainGoods();
}

void CombatBattleView::showResult(int stars) {
    constexpr double lastLook = 0.5;
    if (stars > 0) delayShow(lastLook, [this] { pickUp(); });
    asynEnd(stars, {this, [this, stars] { FightDoors::open("FightBalanceDlg", game(), stars); }});
}

void CombatBattleView::asynEnd(int stars, Listener<> done) {
    CombatBO::asynEndCombat(game(), stars, done);
}
