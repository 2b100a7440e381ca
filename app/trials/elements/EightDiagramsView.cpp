#include "trials/elements/EightDiagramsView.h"

#include "battle/BattleError.h"
#include "battle/fighter/BaseEntity.h"
#include "gamedata/battle/BuffDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/trials/TrialDM.h"
#include "player/battle/FightGameBO.h"
#include "player/trials/TrialBO.h"

namespace {

/// Whom the buff of a field works on: the player's heroes of one kingdom, all of them, or the enemies.
enum SceneTarget : int { Wei = 7, Shu = 8, Wu = 9, AllOwn = 10, Enemies = 11 };

} // namespace

EightDiagramsView::EightDiagramsView(const Fight& game)
    : CombatBattleView(game, "be" + std::to_string(game->viewFor - VIEW_FOR_BAGUA_GOLD + 1)) {
    battle().enterComplete = [this] { addSceneBuff(); };
    setAccelEnabled();
    setPreparedCombats();
}

void EightDiagramsView::addSceneBuff() {
    const Buff* buff = BuffDM::getData(TrialDM::getById(game()->viewFor, game()->combatId).buffer);
    if (!buff) return;
    if (buff->target < Wei || buff->target > Enemies) throw BattleError("目标target错误");
    const FightManager& manager = battle().manager();
    for (BaseEntity* fighter : buff->target == Enemies ? manager.defenders() : manager.attackers())
        if (buff->target >= AllOwn || fighter->kind().camp == buff->target - Wei + 1)
            fighter->addSceneBuff(*buff);
}

void EightDiagramsView::asynEnd(int stars, Listener<> done) {
    TrialBO::asynEnd(game(), stars, std::move(done));
}
