#include "arena/ArenaDoors.h"

#include "arena/ArenaHighestDlg.h"
#include "arena/ArenaView.h"
#include "arena/ring/ChallengeBattleView.h"
#include "arena/ring/RingView.h"
#include "player/battle/FightDoors.h"

using Doors::maker;

void setArenaDoors() {
    Doors::set("ArenaView", maker<ArenaView>());
    Doors::set("ArenaHighestDlg", maker<ArenaHighestDlg>());
    Doors::set("RingView", maker<RingView>());
    FightDoors::set("ChallengeBattleView", FightDoors::maker<ChallengeBattleView>());
}
