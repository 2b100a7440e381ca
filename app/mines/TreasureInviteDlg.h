#pragma once

#include "mines/MineQuestion.h"

/// Asks companions of the gang to a mine's free posts: the invitation goes to its chat.
class TreasureInviteDlg : public MineQuestion {
public:
    explicit TreasureInviteDlg(const Mine& mine);
    /// Opens it, or tells that there is nobody to be asked.
    static void invite(const Mine& mine);
};
