#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/Gang.h"

/// A member's card, with ways to worship and to talk.
class GangMemberChatDlg : public BaseDialog {
public:
    explicit GangMemberChatDlg(const GangLord& member);

private:
    void kowtow();
    void chat();

    GangLord member_;
};
