#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <string>

class Label;

/// A value between two arrows that step through a ring of them, quickly while one is held.
class Stepper : public Node {
public:
    using Write = std::function<std::string(int value)>;
    /// From the first value to the last one, and round.
    Stepper(int first, int last, int value, Write write);

    int value() const { return value_; }

private:
    void addArrow(int direction);
    void step(int direction);

    int first_, last_, value_;
    Write write_;
    Label* label_;
};
