#pragma once

#include "engine/world/Node.h"

class ScaleButton;

/// Who the player's gang is, at the head of its screens: shield, name, members, master, level, and the active
/// points that it can spend. It follows the gang.
class GangHeader : public Node {
public:
    static constexpr Size Extent = {916, 128};

    GangHeader();
    /// From now on the shield is a button.
    void whenIconTapped(std::function<void()> tapped);

private:
    void addLevel();
    void addActivePoints();

    ScaleButton* iconButton_;
};
