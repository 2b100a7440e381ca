#pragma once

#include "kit/lists/GridList.h"

/// The members of the player's gang. Officers open those whom they have a say in.
class GangMemberListView : public GridList {
public:
    explicit GangMemberListView(Rect place);

private:
    static void openMember(size_t index);
};
