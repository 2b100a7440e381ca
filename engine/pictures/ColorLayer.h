#pragma once

#include "engine/world/Node.h"

/// A rectangle of one colour; its anchor is the lower left.
class ColorLayer : public Node {
public:
    /// Without a size it covers the whole screen.
    explicit ColorLayer(Color color, int opacity = 255, Size size = {});

protected:
    void paint(Canvas& canvas) override;
};
