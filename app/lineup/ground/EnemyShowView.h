#pragma once

#include "lineup/ground/FormatView.h"

/// The enemies of one wave. Each tells about itself while it is pressed.
class EnemyShowView : public FormatView {
public:
    explicit EnemyShowView(const FightList& heroes);

    /// What they have left from earlier fights.
    void showHeroHp();

private:
    BySlot<double> hp_ = {};
};
