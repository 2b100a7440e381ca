#pragma once

#include "battle/screens/LastingBattleView.h"

/// The battle for one post of a mine.
class MineBattleView : public LastingBattleView {
public:
    explicit MineBattleView(const Fight& game);

private:
    void report(int stars, const Remains& remains) override;
};
