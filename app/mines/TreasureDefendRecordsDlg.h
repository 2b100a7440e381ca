#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/arena/FightRecords.h"

/// Who has attacked the player's mines, and how it ended. Some of the fights can be watched again.
class TreasureDefendRecordsDlg : public BaseDialog {
public:
    explicit TreasureDefendRecordsDlg(const std::vector<FightRecord>& records);
};
