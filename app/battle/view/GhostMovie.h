#pragma once

#include "engine/world/Node.h"

class Armature;

/// A ghost that a skill has called to somebody's side: it appears out of an effect, and strikes when it is
/// told.
class GhostMovie : public Node {
public:
    /// It faces right with 1, left with -1.
    GhostMovie(const std::string& effect, int direction);

    void attack();

private:
    Ref<Armature> figure_;
};
