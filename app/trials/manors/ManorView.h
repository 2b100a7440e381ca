#pragma once

#include "gamedata/trials/ManorDM.h"
#include "kit/UIView.h"

#include <vector>

class Cell;

/// The map of the five manors: the next one to conquer, and the patrols in the others.
class ManorView : public UIView {
public:
    ManorView();

private:
    void addMap();
    void addManor(Cell* map, const Manor& manor);
    void updateShowAllArmature();
    struct Spot {
        int64_t manorId;
        Node* button;
        Node* mark;
    };
    /// What waits there, or how long the patrol lasts.
    void addMark(const Spot& spot);
    void onChosenManor(const Manor& manor);

    std::vector<Spot> spots_;
    Vec2 triggerButton_;
};
