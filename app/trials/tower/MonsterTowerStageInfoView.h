#pragma once

#include "engine/pictures/Sprite.h"

/// The sheet that slides in beside the tower: who guards a floor, what passing it brings, and the way into the
/// fight for the present one.
class MonsterTowerStageInfoView : public Sprite {
public:
    MonsterTowerStageInfoView();

    /// Slides in, from the left beside floors at the right.
    void show(int floor);
    void hide();
    /// The floor that it shows; 0 while it is out of sight.
    int floor() const { return floor_; }

private:
    void fillIn();
    void addGains();
    void slide(double inwards);
    void fight();

    int floor_ = 0;
    int side_ = 1; ///< 1: the right edge of the screen, -1: the left one
};
