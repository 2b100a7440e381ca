#pragma once

#include "kit/dialogs/ConfirmDialog.h"

/// Asks before a hero is trained, and whether to ask again.
class TrainHeroConfirmDlg : public ConfirmDialog {
public:
    TrainHeroConfirmDlg(std::string_view question, std::function<void(bool askAgain)> agreed);

protected:
    void onOk() override;

private:
    std::function<void(bool)> agreed_;
    bool askAgain_ = true;
};
