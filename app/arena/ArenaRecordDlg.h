#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/arena/FightRecords.h"

/// The player's last fights in the arena. Some can be watched again.
class ArenaRecordDlg : public BaseDialog {
public:
    explicit ArenaRecordDlg(const std::vector<FightRecord>& records);
};
