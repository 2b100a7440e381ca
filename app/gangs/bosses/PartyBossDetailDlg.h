#pragma once

#include "kit/dialogs/BaseDialog.h"

template<class T>
class CardList;
class Label;
struct PartyBoss;

/// All bosses side by side, asleep, called or locked, and how the fight against the called one stands. A tap on
/// a card calls the boss or takes the player's turn against it.
class PartyBossDetailDlg : public BaseDialog {
public:
    PartyBossDetailDlg();

private:
    void addClock();
    void updateBoss();
    void updateClock();
    void showFightBoss(const PartyBoss& boss);
    void reset(int64_t bossId);

    CardList<PartyBoss>* cards_;
    Node* clock_ = nullptr;
    Label* time_ = nullptr;
    Node* active_ = nullptr;
};
