#include "gangs/GangDoors.h"

#include "gangs/bosses/BossDoors.h"
#include "gangs/raids/RaidDoors.h"

void setGangDoors() {
    setRaidDoors();
    setBossDoors();
}
