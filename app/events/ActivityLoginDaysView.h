#pragma once

#include "kit/UIView.h"
#include "player/events/ServerActivityBO.h"

template<class T>
class CardList;

/// The gifts of the first seven logins: a card for each day, and beneath them what the chosen day brings.
class ActivityLoginDaysView : public UIView {
public:
    ActivityLoginDaysView();

private:
    /// Chooses the first day that wasn't taken yet.
    void showUI(const ServerActivity& event);
    void showChoseItem();
    void receive(const ServerActivityPrize& day);

    CardList<ServerActivityPrize>* cards_;
    Node* strip_;
};
