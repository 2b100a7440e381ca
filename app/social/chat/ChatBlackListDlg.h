#pragma once

#include "kit/dialogs/BaseDialog.h"

struct ChatPlayer;
template<class T>
class CardList;

/// The lords whose words the player doesn't want to see, and the way back for them.
class ChatBlackListDlg : public BaseDialog {
public:
    ChatBlackListDlg();

private:
    CardList<ChatPlayer>* list_;
};
