#pragma once

#include "kit/dialogs/TriumphDlg.h"

/// A challenge has brought the player to the best rank so far, which is paid once.
class ArenaHighestDlg : public TriumphDlg {
public:
    ArenaHighestDlg();

protected:
    /// Only its button closes it.
    void onShowEnd() override {}
};
