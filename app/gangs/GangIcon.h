#pragma once

#include "engine/world/Node.h"

class Sprite;

/// A gang's shield in its frame. It is 112 units wide and high, and is scaled to its place.
class GangIcon : public Node {
public:
    static constexpr int64_t Count = 20;
    /// `icon` is the number under which the gang chose it, from 1.
    explicit GangIcon(int64_t icon);

    void setIcon(int64_t icon);

private:
    Sprite* shield_;
};
