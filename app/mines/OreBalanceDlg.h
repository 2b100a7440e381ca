#pragma once

#include "lineup/result/BalanceDlg.h"

/// Ends a fight for a post of a mine, or its replay, with the damage of both sides. Whoever has taken the mine
/// goes on to its garrison.
class OreBalanceDlg : public BalanceDlg {
public:
    /// With the stars of whoever attacked; 0: lost.
    OreBalanceDlg(const Fight& game, int star);

private:
    void onShowEnd() override;

    /// Another lord's fight for a mine of the player.
    bool wasAttacked() const;
    bool hasTakenMine() const;
    void addReport();
    void addButton();
    void showOutcome();
};
