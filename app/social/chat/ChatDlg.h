#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "social/chat/ChatPage.h"

/// What can be done about a lord who spoke: answer in private, or never hear of him again.
class ChatDlg : public BaseDialog {
public:
    ChatDlg(const ChatPlayer& player, const ChatPage::Talk& talk);
};
