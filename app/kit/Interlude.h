#pragma once

#include "engine/world/Node.h"
#include "engine/world/Screen.h"

/// Plays over the whole screen and goes by itself. Until then nothing can be touched, and the guide waits.
class Interlude : public Node {
public:
    Interlude() {
        setSize(Screen::size());
        onTouch([](const Touch&) { return true; });
    }
};
