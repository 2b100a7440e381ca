#pragma once

#include "kit/dialogs/BaseDialog.h"

/// The lords whose words the player doesn't want to see, and the way back for them.
class ChatBlackListDlg : public BaseDialog {
public:
    ChatBlackListDlg();
};
