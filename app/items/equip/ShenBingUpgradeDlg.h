#pragma once

#include "gamedata/heroes/Hero.h"
#include "kit/dialogs/TriumphDlg.h"

/// Celebrates a divine weapon that was forged, or has reached another level.
class ShenBingUpgradeDlg : public TriumphDlg {
public:
    explicit ShenBingUpgradeDlg(const HeroTable& hero);
};
