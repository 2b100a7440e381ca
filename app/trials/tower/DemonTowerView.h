#pragma once

#include "battle/screens/LastingBattleView.h"

/// The battle for a floor of the tower.
class DemonTowerView : public LastingBattleView {
public:
    explicit DemonTowerView(const Fight& game);

private:
    void report(int stars, const Remains& remains) override;
};
