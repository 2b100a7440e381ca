#pragma once

#include "kit/dialogs/ConfirmDialog.h"

struct Mine;

/// Asks companions of the gang to a mine's free posts: the invitation goes to its chat.
class TreasureInviteDlg : public ConfirmDialog {
public:
    explicit TreasureInviteDlg(const Mine& mine);
    /// Opens it, or tells that there is nobody to be asked.
    static void invite(const Mine& mine);
};
