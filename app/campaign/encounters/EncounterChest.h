#pragma once

#include "engine/world/Node.h"

#include <string>

class ScaleButton;

/// A large chest that hops as long as it is shut, to be tapped open. Its position is its centre.
class EncounterChest : public Node {
public:
    enum Kind { Gold, Silver };
    EncounterChest(Kind kind, bool open, std::function<void()> tapped = {});

    /// Shakes, then springs open. Gives the seconds until everybody has seen it.
    double open();

private:
    void showOpen();

    Kind kind_;
    ScaleButton* button_;
};
