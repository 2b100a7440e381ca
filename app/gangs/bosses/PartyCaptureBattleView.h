#pragma once

#include "battle/screens/WaveBattleView.h"

/// The battle against one of the bands that made off with a member's grain.
class PartyCaptureBattleView : public WaveBattleView {
public:
    explicit PartyCaptureBattleView(const Fight& game);

private:
    void showResult(int stars) override;
};
