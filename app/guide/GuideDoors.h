#pragma once

/// Opens the doors to the newbie guide: "NewerView", "StartNewerScene", "NewerBattleScene".
void setGuideDoors();
