#pragma once

#include "gamedata/battle/BattleMode.h"
#include "kit/dialogs/BaseDialog.h"
#include "protocol/Lineup.h"

class FightStrategyOrderView;

/// In which order the heroes of a lineup cast their main skills in an automatic battle, lane by lane. Closing
/// it keeps what it shows.
class FightStrategyDlg : public BaseDialog {
public:
    explicit FightStrategyDlg(FormationPurpose purpose);

private:
    void closeCallback();

    FormationPurpose purpose_;
    ByLane<FightStrategyOrderView*> rows_ = {};
};
