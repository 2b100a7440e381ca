#pragma once

#include "engine/world/Node.h"

#include <optional>

/// The base of all by which the guide waits for a tap.
class GuideTip : public Node {
public:
    /// Where it wants that tap; nothing while it wants none.
    virtual std::optional<Vec2> wanted() const = 0;

    /// The same of the one that the player sees now; for scripts that play by themselves.
    static std::optional<Vec2> wantedNow();

protected:
    /// It covers the screen.
    GuideTip();
};
