#include "gangs/raids/RaidDoors.h"

#include "gangs/raids/GangBuffView.h"
#include "gangs/raids/GangCombatFormationDlg.h"
#include "gangs/raids/GangScrollPage.h"
#include "gangs/raids/PartyCombatDlg.h"
#include "gangs/raids/UnionBossBattleView.h"
#include "player/battle/FightDoors.h"
#include "player/battle/FightGameBO.h"

using Doors::maker;

namespace {

/// For a lord {lordId, lordName, lordIcon, lordLevel} at a city {combatId}.
Ref<Node> showLineup(const Value& rival, const Doors::Answer&) {
    GangLord lord = readGangLord(rival);
    GangCombatBO::asynCombatRankAllHero(rival["combatId"].toInt(), lord.lordId, [lord](const Wave& lineup) {
        make<GangCombatFormationDlg>(lord, lineup)->open();
    });
    return {};
}

} // namespace

void setRaidDoors() {
    // It places itself on the screen, since it leads to the maps.
    Doors::set("PartyCombatDlg", [](const Value&, const Doors::Answer&) {
        PartyCombatDlg::openRaids();
        return Ref<Node>();
    });
    Doors::set("GangScrollPage", [](const Value& chapter, const Doors::Answer&) {
        return Ref<Node>(make<GangScrollPage>(chapter.toInt32()));
    });
    Doors::set("GangCombatFormationDlg", showLineup);
    Doors::set("GangBuffView", maker<GangBuffView>());
    FightDoors::set("UnionBattleView", [](const Fight& game, const Value&, const Doors::Answer&) -> Ref<Node> {
        const GangCombat* city = GangCombatDM::getCombatDataById(game->combatId);
        if (city && city->combatType == GangCombat::TYPE_BOSS) return make<UnionBossBattleView>(game);
        return make<UnionBattleView>(game);
    });
}
