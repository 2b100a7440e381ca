#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/events/ServerActivityBO.h"

/// What each pot of the cornucopia would bring, to choose one.
class ShowSpringAwardDlg : public BaseDialog {
public:
    explicit ShowSpringAwardDlg(const ServerActivity& event);
};
