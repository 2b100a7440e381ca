#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

/// An officer reads what an applicant writes, and takes him in or turns him away.
class GangMemberApplyDlg : public BaseDialog {
public:
    GangMemberApplyDlg(const GangApplicant& applicant, Listener<> decided);

private:
    void auditApply(int audit);

    int64_t lordId_;
    Listener<> decided_;
};
