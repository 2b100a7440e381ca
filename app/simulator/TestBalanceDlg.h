#pragma once

#include "lineup/result/BalanceDlg.h"

/// How a battle of the simulator ended, and who dealt how much damage. It leads back to the lineups.
class TestBalanceDlg : public BalanceDlg {
public:
    /// Their heroes must last as long as the dialog.
    TestBalanceDlg(bool success, BalanceReportView::Side mine, BalanceReportView::Side enemies);

private:
    void addVictory();
    void addDefeat();
    void addButtons();
    void onShowEnd() override;

    BalanceReportView::Side mine_;
    BalanceReportView::Side enemies_;
};
