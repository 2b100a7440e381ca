#include "gangs/GangDoors.h"

#include "gangs/GangMainView.h"
#include "gangs/bosses/BossDoors.h"
#include "gangs/hall/GangFunView.h"
#include "gangs/raids/RaidDoors.h"
#include "gangs/worship/PartyContributeView.h"
#include "shell/Doors.h"

void setGangDoors() {
    Doors::set("GangMainView", Doors::maker<GangMainView>());
    Doors::set("GangFunView", Doors::maker<GangFunView>());
    Doors::set("PartyContributeView", Doors::maker<PartyContributeView>());
    setRaidDoors();
    setBossDoors();
}
