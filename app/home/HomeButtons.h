#pragma once

#include "engine/world/Node.h"

#include <functional>

class ScaleButton;

/// The buttons at the left, upper and right edges of the home screen, as far as there is something behind them
/// now. Each has its tag, for whoever points at it.
class HomeButtons : public Node {
public:
    HomeButtons();

    enum Tag {
        BUTTON_TAG_SIGNIN = 1,
        BUTTON_TAG_ENCYCLOPEDIA = 2,
        BUTTON_TAG_RECHARGE = 3,
        BUTTON_TAG_ACTIVITE = 4,
        BUTTON_TAG_SEVENDAYS = 5,
        BUTTON_TAG_SERVER = 6,
        BUTTON_TAG_FIGHT = 11,
        BUTTON_TAG_RECHARGE_FIRST = 13,
        BUTTON_TAG_VIP1_REWARD = 14,
    };

private:
    ScaleButton* addAtLeft(Tag tag, const char* picture, double top, double wait, std::function<void()> tapped);
    ScaleButton* addAbove(Tag tag, int slot, const char* picture, std::function<void()> tapped);
    void addVipGift();
    void addCampaign();
};
