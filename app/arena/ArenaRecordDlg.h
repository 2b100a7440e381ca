#pragma once

#include "lineup/result/FightRecordsDlg.h"

/// The player's last fights in the arena, with the places won or lost.
class ArenaRecordDlg : public FightRecordsDlg {
public:
    explicit ArenaRecordDlg(const std::vector<FightRecord>& records);
};
