#include "battle/screens/BattleDoors.h"

#include "battle/screens/ArenaBattleView.h"
#include "battle/screens/CombatBattleView.h"
#include "battle/screens/ReplayBattleView.h"
#include "player/battle/FightDoors.h"

void setBattleDoors() {
    FightDoors::set("CombatBattleView", FightDoors::maker<CombatBattleView>());
    FightDoors::set("ArenaBattleView", FightDoors::maker<ArenaBattleView>());
    FightDoors::set("ReplayBattleView", [](const Fight& game, const Value& rival, const Doors::Answer&) {
        return Ref<Node>(make<ReplayBattleView>(game, rival));
    });
}
