#pragma once

#include "engine/world/Node.h"

/// A filled circle of one colour around its position.
class Disc : public Node {
public:
    explicit Disc(double radius, Color color = {}, int opacity = 255);
    void setRadius(double radius);

protected:
    void paint(Canvas& canvas) override;
};
