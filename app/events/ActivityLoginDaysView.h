#pragma once

#include "kit/UIView.h"
#include "player/events/ServerActivityBO.h"

class GridList;

/// The gifts of the first seven logins: a card for each day, and beneath them what the chosen day brings.
class ActivityLoginDaysView : public UIView {
public:
    ActivityLoginDaysView();

private:
    /// Chooses the first day that wasn't taken yet.
    void showUI();
    void addDay(Node* card, size_t day);
    void showChoseItem(size_t day);
    void receive(size_t day);

    std::vector<ServerActivityPrize> days_;
    GridList* cards_;
    Node* strip_;
};
