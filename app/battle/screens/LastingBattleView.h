#pragma once

#include "battle/screens/WaveBattleView.h"
#include "protocol/Lineup.h"

/// A battle of which the traces last: both sides come with the wounds and the energy of earlier fights, and
/// what is left of them is told for the next.
class LastingBattleView : public WaveBattleView {
protected:
    /// With the energy of earlier fights.
    LastingBattleView(const Fight& game, const std::string& background);

    struct Remains {
        Lives own;
        Lives enemy;
        Manas manas;
    };
    /// With the stars of the battle, 0: lost. When nobody is left on either side, it is won.
    virtual void report(int stars, const Remains& remains) = 0;

private:
    void showResult(int stars) override;
    /// There is but one.
    void showWave() override {}
    bool leavesTraces() const override { return true; }
};
