#include "battle/screens/BattleDoors.h"

#include "battle/screens/ArenaBattleView.h"
#include "battle/screens/CombatBattleView.h"
#include "battle/screens/ReplayBattleView.h"
#include "shell/Doors.h"

void setBattleDoors() {
    Doors::set("CombatBattleView", Doors::maker<CombatBattleView>());
    Doors::set("ArenaBattleView", Doors::maker<ArenaBattleView>());
    Doors::set("ReplayBattleView", [](const Value& rival, const Doors::Answer&) {
        return Ref<Node>(make<ReplayBattleView>(rival));
    });
}
