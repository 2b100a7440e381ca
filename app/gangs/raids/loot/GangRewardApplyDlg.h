#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/GangLootBO.h"

template<class T>
class CardList;

/// What a raid chapter has left to the gang: each member may apply for one thing, the master hands it out.
class GangRewardApplyDlg : public BaseDialog {
public:
    GangRewardApplyDlg();

private:
    void drawItem(Node* card, const GangLoot::Item& item);
    void updateList();
    void apply(const Award& item);

    CardList<GangLoot::Item>* list_;
};
