#pragma once

#include "gamedata/battle/BattleMode.h"
#include "kit/UIView.h"

/// The martial field with its two grounds: wooden men and beauties, each open on some days.
class MartialFieldView : public UIView {
public:
    MartialFieldView();

private:
    void addGround(BattleMode mode);
};
