#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "protocol/Listener.h"

class WritingField;

/// Officers write here what their gang says of itself.
class GangManageNoticeDlg : public BaseDialog {
public:
    explicit GangManageNoticeDlg(Listener<> changed);

private:
    void save();

    WritingField* notice_;
    Listener<> changed_;
};
