#include "gangs/raids/RaidDoors.h"

void setRaidDoors() {}
