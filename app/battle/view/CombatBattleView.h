#pragma once

#include "battle/view/WaveBattleView.h"

class FightLabel;
class MagicFindView;

/// The battle of a campaign stage, in the modes chapter, elite and purgatory: enemies drop chests and coins.
class CombatBattleView : public WaveBattleView {
public:
    CombatBattleView();

protected:
    void showResult(int stars) override;
    void pickUp() override;

private:
    void addDrops();

    MagicFindView* dropView_;
    FightLabel* bxLabel_;
    FightLabel* coinLabel_;
    int bxCount_ = 0;
    double coinCount_ = 0;
};
