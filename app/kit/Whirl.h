#pragma once

#include "engine/world/Node.h"

#include <functional>

/// Covers a whole node while something is sought there, and takes every touch. It turns until the server has
/// answered, once at least, then calls and melts into what stands beneath it now.
class Whirl : public Node {
public:
    Whirl(Size size, std::function<void()> ended);

private:
    void turn();

    std::function<void()> ended_;
    double seconds_; ///< of a turn
};
