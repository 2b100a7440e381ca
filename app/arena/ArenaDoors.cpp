#include "arena/ArenaDoors.h"

#include "arena/ArenaHighestDlg.h"
#include "arena/ArenaView.h"
#include "shell/Doors.h"

using Doors::maker;

void setArenaDoors() {
    Doors::set("ArenaView", maker<ArenaView>());
    Doors::set("ArenaHighestDlg", maker<ArenaHighestDlg>());
}
