#pragma once

#include "battle/screens/FightView.h"

class FightLabel;

/// A drill of the martial field: for a minute a new wooden man, or a beauty, comes for each that falls.
class ArmsDrillView : public FightView {
public:
    explicit ArmsDrillView(const Fight& game);

private:
    void enter();
    Fighter createEnemy(int lane);
    void count(BaseEntity& fallen);
    void showResult();

    std::vector<Fighter> enemies_; ///< from whom each newcomer is drawn
    FightLabel* scoreLabel_;
    int score_ = 0;
};
