#pragma once

#include "kit/dialogs/BaseDialog.h"

#include <array>

/// Chooses the strategy of the simulator's battles.
class TestStrategyDlg : public BaseDialog {
public:
    TestStrategyDlg();

private:
    void chose(size_t index);

    std::array<Vec2, 3> places_;
    Node* mark_;
};
