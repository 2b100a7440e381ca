#pragma once

#include "battle/screens/CombatBattleView.h"

/// A battle of the simulator: the same enemies come three times, and nothing is at stake. Each wave takes the
/// same course for the same decisions.
class TestCombatBattleView : public CombatBattleView {
public:
    TestCombatBattleView(const Wave& heroes, const Wave& enemies);

private:
    void start(std::optional<double> seed) override;
    void showResult(int stars) override;
};
