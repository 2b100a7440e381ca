#pragma once

#include "lineup/result/BalanceDlg.h"

/// How a battle of the simulator ended. It leads back to the lineups.
class TestBalanceDlg : public BalanceDlg {
public:
    TestBalanceDlg(const Fight& game, bool success);

private:
    void addVictory();
    void addDefeat();
    void addButtons();
    void onShowEnd() override;
};
