#pragma once

#include "gamedata/trials/ManorDM.h"
#include "kit/UIView.h"

class Cell;

/// The map of the five manors: the next one to conquer, and the patrols in the others.
class ManorView : public UIView {
public:
    ManorView();

private:
    void addMap();
    void addManor(Cell* map, const Manor& manor);
    void onChosenManor(const Manor& manor);

    Vec2 triggerButton_;
};
