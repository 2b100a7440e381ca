#pragma once

#include "heroes/dialogs/RisenHeroDlg.h"

/// A hero's destiny has risen: what the level before gave, and what this one gives.
class DestinyUpgrateDlg : public RisenHeroDlg {
public:
    explicit DestinyUpgrateDlg(const HeroTable& hero);
};
