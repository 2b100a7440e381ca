#pragma once

#include "battle/screens/LastingBattleView.h"

/// The battle for a floor of the tower.
class DemonTowerView : public LastingBattleView {
public:
    DemonTowerView();

private:
    void report(int stars, const Remains& remains) override;
};
