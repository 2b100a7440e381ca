#pragma once

#include "events/EventPage.h"

/// The year-end event: red packets to buy with the score that the player has earned, and a goal that the whole
/// server reaches together.
class YearEndAwardActiviteView : public EventPage {
public:
    YearEndAwardActiviteView();

private:
    void show() override;
    void createCell(size_t index);
    void addScores();
    void addHint();

    Node* content_;
};
