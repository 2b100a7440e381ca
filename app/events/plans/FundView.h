#pragma once

#include "events/EventPage.h"

class PrizeList;

/// The investment fund: what it offers, and once it is bought, what it has paid back and will.
class FundView : public EventPage {
public:
    FundView();

private:
    void show() override;
    void showNoFundView();
    void showOwnFundView();
    void addPreview(Rect place);
    void invest();

    Node* content_;
    PrizeList* prizes_ = nullptr;
};
