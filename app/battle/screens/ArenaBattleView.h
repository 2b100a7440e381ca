#pragma once

#include "battle/screens/WaveBattleView.h"

/// A challenge in the arena. Both sides fight by themselves.
class ArenaBattleView : public WaveBattleView {
public:
    explicit ArenaBattleView(const Fight& game);

protected:
    /// Another fight of two lineups on the same ground.
    ArenaBattleView(const Fight& game, bool watched);

private:
    void showWave() override {}
    /// Nobody cheers.
    void waveIsOver(Battle::Result result) override;
    void showResult(int stars) override;
};
