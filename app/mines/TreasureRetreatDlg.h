#pragma once

#include "mines/MineQuestion.h"

/// Asks whether to give up a mine, and tells how much of what was mined that leaves.
class TreasureRetreatDlg : public MineQuestion {
public:
    TreasureRetreatDlg(const Mine& mine, Answered retreat);
};
