#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/arena/FightRecords.h"

#include <functional>

/// Past fights with other lords, one a row, won or lost. Some can be watched again.
class FightRecordsDlg : public BaseDialog {
public:
    static constexpr double RowHeight = 112;

    /// Writes on a row what the fight was about, from x = 100 on; the last 170 units are the button's.
    using Story = std::function<void(Node* strip, const FightRecord& record)>;
    /// `replayMode` is as in `FightRecords::asynReplay`.
    FightRecordsDlg(const std::vector<FightRecord>& records, BattleMode replayMode, Story story,
                    std::string_view emptyText);
};
