#pragma once

#include "engine/world/Node.h"

class Sprite;

/// A lord's head in its frame, with the level in the lower corner where it is told. It is 112 units wide and
/// high, and is scaled to its place.
class LordPortrait : public Node {
public:
    /// `portrait` is the number under which the lord chose it.
    explicit LordPortrait(int64_t portrait, int level = 0);

    void setPortrait(int64_t portrait);

private:
    Sprite* head_;
};
