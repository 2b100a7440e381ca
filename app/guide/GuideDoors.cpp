#include "guide/GuideDoors.h"

#include "guide/NewerBattleScene.h"
#include "guide/NewerView.h"
#include "guide/StartNewerScene.h"
#include "shell/Doors.h"

using Doors::maker;

void setGuideDoors() {
    Doors::set("NewerView", maker<NewerView>());
    Doors::set("StartNewerScene", maker<StartNewerScene>());
    Doors::set("NewerBattleScene", maker<NewerBattleScene>());
}
