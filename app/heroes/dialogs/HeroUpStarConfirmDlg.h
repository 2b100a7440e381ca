#pragma once

#include "kit/dialogs/ConfirmDialog.h"

/// Asks before coins are spent on a hero, and says at once when there are too few.
class HeroUpStarConfirmDlg : public ConfirmDialog {
public:
    enum Purpose { RaiseStar = 1, Recruit = 2 };
    HeroUpStarConfirmDlg(const std::string& heroName, double cost, Answered ok, Purpose purpose);
};
