#pragma once

#include "gamedata/battle/BattleMode.h"
#include "kit/dialogs/BaseDialog.h"
#include "player/trials/DrillRanks.h"

/// The board of one ground: who has scored most this week.
class MFRankDlg : public BaseDialog {
public:
    MFRankDlg(BattleMode mode, int64_t groundId, int difficulty, const std::vector<DrillRanks::Rank>& ranks);

private:
    void drawLord(Node* card, const DrillRanks::Rank& lord);
    void showHeros(const DrillRanks::Rank& lord);

    int64_t groundId_;
};
