#pragma once

#include "kit/lists/CardList.h"
#include "player/gangs/Gang.h"

/// The members of the player's gang. Officers open those whom they have a say in.
class GangMemberListView : public CardList<GangMember> {
public:
    explicit GangMemberListView(Rect place);

private:
    void renewRow(int64_t lordId);
};
