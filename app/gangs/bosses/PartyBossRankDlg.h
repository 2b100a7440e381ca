#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/PartyBossBO.h"

template<class T>
class CardList;
class Label;
class TabList;

/// Who has done most against a boss: gangs by how fast they beat it, lords by their damage, in the gang and on
/// all servers. The arrows lead to the other bosses.
class PartyBossRankDlg : public BaseDialog {
public:
    PartyBossRankDlg();

private:
    void load(PartyBossBO::RankType type, size_t boss);

    size_t boss_ = 0; ///< among all, from 0
    PartyBossBO::RankType type_ = PartyBossBO::BOSS_RANK_TYPE_SPEED;
    TabList* tabs_;
    Label* name_;
    CardList<PartyBossBO::Rank>* list_;
};
