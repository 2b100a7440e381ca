#pragma once

#include "events/EventPage.h"

class PrizeList;

/// The cornucopia: one of three pots to buy, then what the bought one brings day by day.
class SpringFestivalActivityView : public EventPage {
public:
    SpringFestivalActivityView();

private:
    void show() override;
    void showNoFundView();
    void showOwnFundView();
    void addPot(int pot);
    void buy(int pot);

    Node* content_;
    PrizeList* prizes_ = nullptr;
};
