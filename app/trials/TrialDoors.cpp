#include "trials/TrialDoors.h"

#include "shell/Doors.h"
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
    Doors::set("EightDiagramsView", maker<EightDiagramsView>());
    Doors::set("MartialFieldView", maker<MartialFieldView>());
    Doors::set("ArmsDrillView", maker<ArmsDrillView>());
    Doors::set("MonsterTowerView", maker<MonsterTowerView>());
    Doors::set("DemonTowerView", maker<DemonTowerView>());
    Doors::set("ManorView", maker<ManorView>());
    Doors::set("ManorBattleView", maker<ManorBattleView>());
}
