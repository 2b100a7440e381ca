#pragma once

#include "events/EventPage.h"

#include <vector>

class MenuButton;

/// The year-end event: red packets to buy with the score that the player has earned, and a goal that the whole
/// server reaches together.
class YearEndAwardActiviteView : public EventPage {
public:
    YearEndAwardActiviteView();

private:
    void createCell(size_t index);
    void buy(size_t index);
    void showScores();
    void addHint();

    std::vector<MenuButton*> buttons_;
    Node* scores_;
};
