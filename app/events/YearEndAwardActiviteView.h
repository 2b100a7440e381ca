#pragma once

#include "events/EventPage.h"

#include <vector>

/// The year-end event: red packets to buy with the score that the player has earned, and a goal that the whole
/// server reaches together.
class YearEndAwardActiviteView : public EventPage {
public:
    YearEndAwardActiviteView();

private:
    void show() override;
    void showPackets();
    void createCell(size_t index);
    void buy(size_t index);
    void showScores();
    void addHint();

    Node* packets_;
    Node* scores_;
};
