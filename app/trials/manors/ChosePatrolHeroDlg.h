#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "protocol/Listener.h"

/// The heroes who can go on patrol, the most experienced first. A tap on one sends it and closes the dialog.
class ChosePatrolHeroDlg : public BaseDialog {
public:
    explicit ChosePatrolHeroDlg(Listener<int64_t> chosen);
};
