#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/PartyBossBO.h"

template<class T>
class CardList;

/// The spoils of a boss. Before it has fallen they lie there to be looked at; then they are shuffled and hidden
/// in boxes, of which each member opens one.
class CaptureBossAwardDlg : public BaseDialog {
public:
    explicit CaptureBossAwardDlg(PartyBossBO::AwardType type);

private:
    void addHistory();
    void shuffle();

    CardList<BossPrize>* boxes_;
    CardList<BossPrize>* history_ = nullptr;
};
