#include "trials/TrialDoors.h"

#include "player/battle/FightDoors.h"
#include "trials/ShiLianView.h"
#include "trials/drills/ArmsDrillView.h"
#include "trials/drills/MartialFieldView.h"
#include "trials/elements/BaGuaView.h"
#include "trials/elements/EightDiagramsView.h"
#include "trials/manors/ManorBattleView.h"
#include "trials/manors/ManorView.h"
#include "trials/tower/DemonTowerView.h"
#include "trials/tower/MonsterTowerView.h"

using Doors::maker;

void setTrialDoors() {
    Doors::set("ShiLianView", maker<ShiLianView>());
    Doors::set("BaGuaView", maker<BaGuaView>());
    FightDoors::set("EightDiagramsView", FightDoors::maker<EightDiagramsView>());
    Doors::set("MartialFieldView", maker<MartialFieldView>());
    FightDoors::set("ArmsDrillView", FightDoors::maker<ArmsDrillView>());
    Doors::set("MonsterTowerView", maker<MonsterTowerView>());
    FightDoors::set("DemonTowerView", FightDoors::maker<DemonTowerView>());
    Doors::set("ManorView", maker<ManorView>());
    FightDoors::set("ManorBattleView", FightDoors::maker<ManorBattleView>());
}
