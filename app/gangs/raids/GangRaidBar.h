#pragma once

#include "engine/world/Node.h"

class Label;
class TouchButton;

/// Under the maps of the gang's raids: the player's advantage, the fights left today, the time until the extra
/// reward is lost, and the ways to the damage ranking and the loot. It is seen while the chapter is open.
class GangRaidBar : public Node {
public:
    GangRaidBar();

    void updateBottom();

private:
    Label* addValue(int caption, double x);
    void addButton(int caption, int place, std::function<void()> tapped);
    void showBuff(int64_t id);
    void openRank();
    void openReward();

    TouchButton* buff_;
    Label* buffName_;
    Label* timesTxt_;
    Label* rewardTimeTxt_;
};
