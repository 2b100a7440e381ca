#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/Gang.h"

/// An officer reads what an applicant writes, and takes him in or turns him away.
class GangMemberApplyDlg : public BaseDialog {
public:
    explicit GangMemberApplyDlg(const GangApplicant& applicant);

private:
    void auditApply(int audit);

    int64_t lordId_;
};
