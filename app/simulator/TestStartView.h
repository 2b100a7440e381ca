#pragma once

#include "lineup/LineupView.h"
#include "simulator/TestData.h"

/// The battle simulator: two lineups of any heroes face each other. A tap on a slot leads to the hero editor.
class TestStartView : public LineupView {
public:
    TestStartView();

private:
    void addSide(TestData::Side side);
    void addBondsSwitch();
    void gotoFight();
    void onReturnCallback() override;
};
