#pragma once

#include "engine/Node.h"

#include <string>

class ScaleButton;

/// A large chest that hops as long as it is shut, to be tapped open. Its position is its centre.
class EncounterChest : public Node {
public:
    enum Kind { Gold, Silver };
    EncounterChest(Kind kind, bool open, std::function<void()> tapped = {});

    /// Shakes, then springs open.
    void open(std::function<void()> done);

private:
    void showOpen();

    Kind kind_;
    ScaleButton* button_;
};
