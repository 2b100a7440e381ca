#pragma once

#include "battle/screens/WaveBattleView.h"

/// A challenge in the arena. Both sides fight by themselves.
class ArenaBattleView : public WaveBattleView {
public:
    ArenaBattleView();

protected:
    /// Another fight of two lineups on the same ground.
    ArenaBattleView(const std::vector<Fighter>& attackers, bool watched);

private:
    void showWave() override {}
    void showResult(int stars) override;
};
