#pragma once

#include "kit/dialogs/InputDialog.h"
#include "player/social/FameRankBo.h"

/// What a lord of the hall of fame says to those who pass by.
class ModifyFameMessageDlg : public InputDialog {
public:
    ModifyFameMessageDlg(FameRankBo::Board board, Listener<> changed);

private:
    int rolled_ = 0;
};
