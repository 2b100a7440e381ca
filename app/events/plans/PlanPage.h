#pragma once

#include "events/EventPage.h"
#include "kit/dialogs/Sale.h"
#include "kit/lists/CardList.h"

/// An event that is bought. Before that it shows what it offers, afterwards what it has paid back and will.
class PlanPage : public EventPage {
protected:
    using Prize = ServerActivityPrize;

    explicit PlanPage(int64_t activityId);

    /// Clears `content_` and fills it anew: by the first of these before the plan is bought, else by the
    /// second.
    void show() override;
    virtual void showNoFundView() = 0;
    virtual void showOwnFundView() = 0;

    /// Asks, then buys a plan.
    void buy(const std::string& question, int plan);
    /// What the bought plan pays.
    void addPrizes(Rect place, double rowHeight, void (*draw)(Node* card, const Prize& prize));

    Node* const content_;

private:
    void addState(Node* card, const Prize& prize);

    Sale sale_;
    CardList<Prize>* prizes_ = nullptr;
};
