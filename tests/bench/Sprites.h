#pragma once

class Display;

/// What the scene costs over plain SDL calls that draw the same picture, and what resting nodes cost.
struct SpriteFigures {
    double ratio; ///< of the processor time for 2,000 sprites
    double step;  ///< milliseconds for a step over 5,000 resting nodes
};
SpriteFigures measureSprites(Display& display);
