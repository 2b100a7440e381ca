#pragma once

#include "events/plans/PlanPage.h"

/// The cornucopia: one of three pots to buy, then what the bought one brings day by day.
class SpringFestivalActivityView : public PlanPage {
public:
    SpringFestivalActivityView();

private:
    void showNoFundView() override;
    void showOwnFundView() override;
    void addPot(int pot);
    void chose(int pot);
};
