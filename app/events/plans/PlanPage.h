#pragma once

#include "events/EventPage.h"
#include "kit/dialogs/Sale.h"

class PrizeList;

/// An event that is bought: first what it offers, then what it has paid back and will.
class PlanPage : public EventPage {
protected:
    explicit PlanPage(int64_t activityId);

    virtual void showNoFundView() = 0;
    /// Gives the list of what the bought plan pays.
    virtual PrizeList* showOwnFundView() = 0;

    /// Empty when either begins.
    Node* const content_;
    /// Asks whether to buy a plan.
    Sale sale_;

private:
    void show() final;

    PrizeList* prizes_ = nullptr;
};
