#pragma once

#include "gamedata/Hero.h"
#include "kit/dialogs/BaseDialog.h"

/// A hero's destiny has risen: what the level before gave, and what this one gives. Any tap closes it.
class DestinyUpgrateDlg : public BaseDialog {
public:
    explicit DestinyUpgrateDlg(const HeroTable& hero);

protected:
    void onShowEnd() override;
};
