#pragma once

#include "kit/dialogs/BaseDialog.h"

class GridList;

/// The lords whose words the player doesn't want to see, and the way back for them.
class ChatBlackListDlg : public BaseDialog {
public:
    ChatBlackListDlg();

private:
    void drawLord(Node* card, size_t index);

    GridList* list_;
};
