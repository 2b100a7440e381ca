#pragma once

#include "battle/screens/WaveBattleView.h"

/// The battle for a manor, against its guards and at last its master.
class ManorBattleView : public WaveBattleView {
public:
    explicit ManorBattleView(const Fight& game);

protected:
    void showResult(int stars) override;
    double restTime() const override { return 2; }
};
