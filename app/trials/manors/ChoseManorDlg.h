#pragma once

#include "gamedata/trials/ManorDM.h"
#include "kit/dialogs/BaseDialog.h"

#include <array>

class CheckBox;

/// A manor: its master, who is to be beaten; then the way to send a patrol there; then what that brings.
class ChoseManorDlg : public BaseDialog {
public:
    /// An encounter on patrol flies to a button, which stands there on the screen.
    ChoseManorDlg(const Manor& manor, Vec2 triggerButton);

private:
    void addHead();
    /// A picture of the place, 480 wide.
    Node* addPlace();
    void showConquest();
    void showSetup();
    void showProgress();
    void addAwardViews(const std::vector<Award>& awards, bool counted);

    void challenge();
    void checkPeriod(size_t period);
    void choseHero();
    void collect();

    const Manor& manor_;
    Vec2 triggerButton_;
    std::array<CheckBox*, 3> periods_ = {};
    size_t period_ = 0;
};
