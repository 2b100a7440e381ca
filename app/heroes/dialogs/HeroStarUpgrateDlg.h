#pragma once

#include "heroes/dialogs/RisenHeroDlg.h"

/// What new stars have made of a hero, attribute by attribute.
class HeroStarUpgrateDlg : public RisenHeroDlg {
public:
    HeroStarUpgrateDlg(const HeroTable& before, const HeroTable& now);
};
