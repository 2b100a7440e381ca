#include "mines/MineDoors.h"

#include "mines/MineBattleView.h"
#include "mines/MyTreasuresView.h"
#include "mines/OreBalanceDlg.h"
#include "mines/TreasureView.h"
#include "player/battle/FightDoors.h"

void setMineDoors() {
    Doors::set("MyTreasuresView", [](const Value& treasureId, const Doors::Answer&) {
        return Ref<Node>(make<MyTreasuresView>(treasureId.toInt()));
    });
    Doors::set("TreasureView", Doors::maker<TreasureView>());
    FightDoors::set("MineBattleView", FightDoors::maker<MineBattleView>());
    FightDoors::set("OreBalanceDlg", FightDoors::maker<OreBalanceDlg>());
}
