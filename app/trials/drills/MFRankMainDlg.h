#pragma once

#include "gamedata/battle/BattleMode.h"
#include "gamedata/trials/TrialDM.h"
#include "kit/dialogs/BaseDialog.h"

/// The way to the boards of the drills: one for each ground and difficulty.
class MFRankMainDlg : public BaseDialog {
public:
    MFRankMainDlg();

private:
    void fillPage(Node* page, BattleMode mode);
    void addCard(Node* page, BattleMode mode, const TrialDM::Trial& ground, int difficulty);
};
