#pragma once

#include "engine/world/Node.h"

#include <string>

class Armature;
class DigitStrip;

/// A counter at the upper edge of a battle: the time left, coins, chests, points. Its position is its centre.
class FightLabel : public Node {
public:
    explicit FightLabel(const std::string& icon, const std::string& value = "0");

    /// New values flash from now on.
    void createFlash();
    void updateValue(const std::string& value);

private:
    DigitStrip* number_;
    Armature* flash_ = nullptr;
};

/// Of the chests and the coins that enemies drop, in the upper right corner of a battle.
struct DropLabels {
    FightLabel* boxes;
    FightLabel* coins;
};
DropLabels addDropLabels(Node* view);
