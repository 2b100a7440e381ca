#pragma once

#include "gamedata/campaign/ManorDM.h"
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
    /// What waits at each manor, or how long its patrol lasts.
    void updateShowAllArmature();
    void onChosenManor(const Manor& manor);

    struct Spot {
        int64_t manorId;
        Node* button;
        Node* mark;
    };
    std::vector<Spot> spots_;
    Vec2 triggerButton_;
};
