#pragma once

#include "battle/view/WaveBattleView.h"

/// The battle for a floor of the tower. Both sides begin with what earlier fights have left them, and take
/// their wounds along.
class DemonTowerView : public WaveBattleView {
public:
    DemonTowerView();

protected:
    void showResult(int stars) override;
    void showWave() override {}
};
