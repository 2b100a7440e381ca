#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

/// A few words to a gang whose officers choose whom they take in.
class GangApplyDlg : public BaseDialog {
public:
    explicit GangApplyDlg(const GangOffer& offer);
};
