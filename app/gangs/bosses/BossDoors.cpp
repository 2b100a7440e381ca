#include "gangs/bosses/BossDoors.h"

#include "gangs/bosses/PartyActiveView.h"
#include "gangs/bosses/PartyBossBattleView.h"
#include "gangs/bosses/PartyCaptureBattleView.h"
#include "gangs/bosses/PartyCaptureDlg.h"
#include "player/battle/FightDoors.h"

using Doors::maker;

void setBossDoors() {
    Doors::set("PartyActiveView", maker<PartyActiveView>());
    // It places itself on the screen, since it leads to a battle.
    Doors::set("PartyCaptureDlg", [](const Value&, const Doors::Answer&) {
        make<PartyCaptureDlg>()->open();
        return Ref<Node>();
    });
    FightDoors::set("PartyCaptureBattleView", FightDoors::maker<PartyCaptureBattleView>());
    FightDoors::set("PartyBossBattleView", FightDoors::maker<PartyBossBattleView>());
}
