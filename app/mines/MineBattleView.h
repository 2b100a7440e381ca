#pragma once

#include "battle/view/LastingBattleView.h"

/// The battle for one post of a mine.
class MineBattleView : public LastingBattleView {
public:
    MineBattleView();

private:
    void report(int stars, const Remains& remains) override;
};
