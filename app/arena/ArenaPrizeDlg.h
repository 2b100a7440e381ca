#pragma once

#include "kit/dialogs/BaseDialog.h"

/// What the player's rank in the arena is paid each day.
class ArenaPrizeDlg : public BaseDialog {
public:
    ArenaPrizeDlg();
};
