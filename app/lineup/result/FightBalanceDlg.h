#pragma once

#include "gamedata/battle/BattleMode.h"
#include "lineup/result/BalanceDlg.h"

/// Ends the battles against the game's own enemies: stages, drills and trials, the tower, manors, and the bands
/// that raid a gang.
class FightBalanceDlg : public BalanceDlg {
public:
    /// With the stars of the battle, 0: lost; of a drill, with its score.
    FightBalanceDlg(const Fight& game, int star);

private:
    void onShowEnd() override;

    void onSuccess();
    void onFail();
    void createStar();
    void createScore();
    void startShowStar(int index);
    void showPrizes();
    void createDlgButton();
    void goOn();

    int star_;
    PrizeListView* prizes_ = nullptr;
    PrizeListView* extraPrizes_ = nullptr;
    std::vector<Node*> starHolders_;
};
