#pragma once

#include "kit/dialogs/BaseDialog.h"

#include <string>

/// Celebrates what was made or raised, on a board under a title in turning light. A press beside it closes it,
/// once it is there.
class TriumphDlg : public BaseDialog {
public:
    TriumphDlg(Size board, const std::string& title, std::function<void()> closed = {});

protected:
    void onShowEnd() override;

private:
    std::function<void()> closed_;
};
