#pragma once

#include "kit/dialogs/BaseDialog.h"

class MenuButton;

/// Who the player's lord is and how far it has come; the way to a new name, a new portrait and the settings.
class TeamDetailDlg : public BaseDialog {
public:
    TeamDetailDlg();

private:
    void addHead();
    void addLines();
    void addAccountButton(Vec2 point);
    MenuButton* addButton(std::string_view label, Vec2 point, std::function<void()> tapped);
};
