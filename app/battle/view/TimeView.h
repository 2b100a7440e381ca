#pragma once

#include "engine/world/Node.h"

#include <string>

class Label;
class Sprite;

/// The countdown until a main skill can be cast again: a number, and the portrait that comes back in a circle.
class TimeView : public Node {
public:
    TimeView();

    void setPicture(const std::string& portrait);
    /// In seconds; at 0 it hides.
    void update(double left, double whole);

private:
    Sprite* portrait_;
    Label* number_;
};
