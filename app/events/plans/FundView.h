#pragma once

#include "events/plans/PlanPage.h"

/// The investment fund: what it offers, and once it is bought, what it has paid back and will.
class FundView : public PlanPage {
public:
    FundView();

private:
    void showNoFundView() override;
    void showOwnFundView() override;
    void addPreview(Rect place);
    void invest();
};
