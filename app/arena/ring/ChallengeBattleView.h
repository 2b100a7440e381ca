#pragma once

#include "battle/screens/WaveBattleView.h"

/// A duel in the ring, on the middle lane. Both begin with what earlier duels have left them.
class ChallengeBattleView : public WaveBattleView {
public:
    explicit ChallengeBattleView(const Fight& game);

private:
    void addRingBuff();
    void showWave() override {}
    bool leavesTraces() const override { return true; }
    void showResult(int stars) override;
};
