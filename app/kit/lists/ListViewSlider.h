#pragma once

#include "engine/world/Node.h"

class NinePatch;

/// The bar beside a list that tells how much of it is seen, and where. It shows only while the list moves.
class ListViewSlider : public Node {
public:
    ListViewSlider(bool vertical, double length);

    /// How much of the list is seen, 0 to 1.
    void setBarPercent(double share);
    /// Moves the bar: 0 is the start of the list, 1 its end. Beyond them the bar is squashed against the end of
    /// its track.
    void slide(double position);

    void appear();
    /// After a short wait.
    void disappear();

private:
    bool vertical_;
    double length_;
    double share_ = 1;
    NinePatch* bar_;
    double barWidth_ = 0;
    bool shown_ = false;
    bool leaving_ = false;
};
