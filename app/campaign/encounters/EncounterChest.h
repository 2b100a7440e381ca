#pragma once

#include "engine/world/Node.h"

#include <string>

class TouchButton;

/// A large chest that hops as long as it is shut, which opens as soon as it is touched. Its position is its
/// centre.
class EncounterChest : public Node {
public:
    enum Kind { Gold, Silver };
    EncounterChest(Kind kind, bool open, std::function<void()> touched = {});

    /// Shakes, then springs open. Gives the seconds until everybody has seen it.
    double open();

private:
    void showOpen();

    Kind kind_;
    TouchButton* button_;
};
