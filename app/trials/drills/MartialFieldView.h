#pragma once

#include "gamedata/battle/BattleMode.h"
#include "kit/UIView.h"

#include <vector>

/// The martial field with its two grounds: wooden men and beauties, each open on some days.
class MartialFieldView : public UIView {
public:
    MartialFieldView();

private:
    void showGrounds();
    Node* addGround(BattleMode mode);
    void choose(BattleMode mode);

    std::vector<Node*> grounds_;
};
