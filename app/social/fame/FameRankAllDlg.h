#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/social/FameRankBo.h"

/// Both boards of the hall of fame as far as the server tells them, and where the player stands. A tap shows a
/// lord's lineup.
class FameRankAllDlg : public BaseDialog {
public:
    FameRankAllDlg();

private:
    void fillPage(Node* page, FameRankBo::Board board);
};
