#pragma once

#include "engine/world/Geometry.h"

#include <cstddef>
#include <cstdint>

class Texture;

enum class Blend : uint8_t { Normal, Add };

/// Where pictures are drawn: quads, sent to the renderer in one batch as long as they share a texture.
///
/// The walk through the scene sets `transform`, `color` and `opacity` before it asks a node to draw itself; the
/// node names rectangles of its own space.
class Canvas {
public:
    virtual ~Canvas() = default;

    Transform transform;
    Color color;
    int opacity = 255;

    /// Draws a part of a texture (in its pixels, from the upper left) into a rectangle. `turned` corners and
    /// mirroring come from the transform.
    virtual void picture(const Texture& texture, Rect part, Rect place, Blend blend = Blend::Normal) = 0;
    /// Draws triangles of one texture, or of plain colour without one.
    struct Corner {
        Vec2 place;
        Vec2 texturePixel;
        Color color;
        uint8_t opacity = 255;
    };
    virtual void triangles(const Texture* texture, const Corner* corners, size_t count,
                           Blend blend = Blend::Normal) = 0;
    virtual void rectangle(Rect place) = 0;

    /// Clips to a rectangle of the space that `transform` gives, within the clips that stand already.
    virtual void pushClip(Rect rect) = 0;
    virtual void popClip() = 0;
    /// True when nothing of a rectangle can be seen: an easy way to skip a node and all beneath it.
    virtual bool hides(Rect rect) const = 0;
};
