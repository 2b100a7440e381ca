#pragma once

#include "lineup/result/BalanceDlg.h"

/// Ends a fight for a post of a mine, or its replay, with the damage of both sides. Whoever has taken the mine
/// goes on to its garrison.
class OreBalanceDlg : public BalanceDlg {
public:
    /// With the stars of whoever attacked; 0: lost.
    explicit OreBalanceDlg(int star);

private:
    void onShowEnd() override;

    void addReport();
    void addButton();
    void showOutcome();
};
