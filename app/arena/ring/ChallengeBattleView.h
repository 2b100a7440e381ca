#pragma once

#include "battle/view/WaveBattleView.h"

/// A duel in the ring, on the middle lane. Both begin with what earlier duels have left them.
class ChallengeBattleView : public WaveBattleView {
public:
    ChallengeBattleView();

private:
    void addRingBuff();
    void showWave() override {}
    void showResult(int stars) override;
};
