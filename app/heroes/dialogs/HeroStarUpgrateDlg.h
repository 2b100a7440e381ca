#pragma once

#include "gamedata/Hero.h"
#include "kit/dialogs/BaseDialog.h"

/// What new stars have made of a hero, attribute by attribute. Any tap closes it.
class HeroStarUpgrateDlg : public BaseDialog {
public:
    HeroStarUpgrateDlg(const HeroTable& before, const HeroTable& now);

protected:
    void onShowEnd() override;
};

/// The head of such a dialog: its title, and the hero before a turning light.
void addTriumph(Node* board, const std::string& title, const HeroTable& hero);
/// The first tap anywhere closes a dialog.
void closeByAnyTap(Dialog* dialog);
