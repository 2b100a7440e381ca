#pragma once

#include "engine/world/Node.h"

/// Covers the screen while an answer is awaited: takes every touch at once, and dims after 0.1 s. One answer
/// often leads to the next question, so the screen lights up gradually, and dims again from where it is.
class Loading : public Node {
public:
    Loading();

    void cover();
    /// Takes the touches alone.
    void coverClear();
    /// Lets touches through at once, and goes when the screen is bright.
    void uncover();
    /// Goes on from there at least, since what has darkened the screen so far goes.
    void darken(int darkness);
    /// Begins anew, since something else darkens the screen.
    void brighten();
    bool covers() const { return running() && touchEnabled(); }

private:
    void addPicture();
};
