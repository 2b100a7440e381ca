#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "protocol/Listener.h"

/// The heroes who can go on patrol, the most experienced first. A tap on one sends it; the dialog closes when
/// it has left.
class ChosePatrolHeroDlg : public BaseDialog {
public:
    /// For a number of periods of four hours.
    ChosePatrolHeroDlg(int64_t manorId, int period, Listener<> sent);
};
