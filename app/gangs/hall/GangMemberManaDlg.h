#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/Gang.h"

/// What an officer can decide about a member: out of the gang, another office, or the mastership itself.
class GangMemberManaDlg : public BaseDialog {
public:
    explicit GangMemberManaDlg(const GangMember& member);

private:
    void showButtons(GangOffice official);
    void ask(GangOffice office);

    GangLord lord_;
    Node* buttons_;
};
