#pragma once

#include "kit/dialogs/BaseDialog.h"

class MenuButton;

/// An officer's duties on a narrow panel: applications, members, the notice, the settings, and for the master
/// the end of it all. A press anywhere else closes it.
class GangManageDlg : public BaseDialog {
public:
    GangManageDlg();

private:
    MenuButton* addDuty(int number, std::function<void()> tapped);
    void dismiss();
};
