#include "trials/TrialDoors.h"

#include "shell/Doors.h"
#include "trials/ShiLianView.h"
#include "trials/elements/BaGuaView.h"
#include "trials/elements/EightDiagramsView.h"

using Doors::maker;

void setTrialDoors() {
    Doors::set("ShiLianView", maker<ShiLianView>());
    Doors::set("BaGuaView", maker<BaGuaView>());
    Doors::set("EightDiagramsView", maker<EightDiagramsView>());
}
