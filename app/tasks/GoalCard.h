#pragma once

#include "gamedata/items/BagKind.h"

#include <functional>
#include <string>
#include <vector>

class Node;

/// A row of the main tasks or of the daily board. It lies in the light, with a seal, when its reward can be
/// claimed.
struct GoalCard {
    static constexpr double Height = 122;

    std::string picture;
    std::string name;
    std::string words;
    std::vector<Award> prize;
    bool canReceive = false;
    /// Leads to where it is worked on; without it there is no button.
    std::function<void()> goThere = {};

    void draw(Node* card) const;
};
