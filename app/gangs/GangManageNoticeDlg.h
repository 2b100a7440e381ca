#pragma once

#include "kit/dialogs/BaseDialog.h"

class WritingField;

/// Officers write here what their gang says of itself.
class GangManageNoticeDlg : public BaseDialog {
public:
    GangManageNoticeDlg();

private:
    void save();

    WritingField* notice_;
};
