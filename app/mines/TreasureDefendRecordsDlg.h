#pragma once

#include "lineup/result/FightRecordsDlg.h"

/// Who has attacked the player's mines, and how it ended.
class TreasureDefendRecordsDlg : public FightRecordsDlg {
public:
    explicit TreasureDefendRecordsDlg(const std::vector<FightRecord>& records);
};
