#pragma once

#include "engine/pictures/Canvas.h"

#include <SDL.h>

#include <vector>

/// Draws on an SDL renderer: whatever follows each other with one texture goes out as one batch.
class SdlCanvas : public Canvas {
public:
    explicit SdlCanvas(SDL_Renderer* renderer);
    ~SdlCanvas() override;

    void picture(const Texture& texture, Rect part, Rect place, Blend blend = Blend::Normal) override;
    void triangles(const Texture* texture, const Corner* corners, size_t count,
                   Blend blend = Blend::Normal) override;
    void rectangle(Rect place) override;
    void pushClip(Rect rect) override;
    void popClip() override;
    bool hides(Rect rect) const override;

    /// Sends what is still collected.
    void flush();

private:
    /// Makes room in a batch; false when there is nothing to draw with.
    bool begin(const Texture* texture, Blend blend);
    SDL_FPoint toPixels(Vec2 point) const;
    /// The upright rectangle of pixels around a rectangle of the present space.
    Rect around(Rect rect) const;
    void applyClip();
    /// SDL's own renderer draws triangles a pixel too large, so that upright pictures would blur: it gets those
    /// as rectangles.
    bool uprightOnSoftware() const {
        return software_ && transform.b == 0 && transform.c == 0 && transform.a > 0 && transform.d > 0;
    }
    SDL_Rect onPixels(Rect place) const;
    /// On its way over a triangle SDL's own renderer multiplies texels by pixels, in 32 bits.
    bool overflows(Rect part, Rect place) const;

    SDL_Renderer* renderer_;
    bool software_;
    double scale_;
    double height_;
    const Texture* texture_ = nullptr;
    SDL_Texture* uploaded_ = nullptr;
    Blend blend_ = Blend::Normal;
    std::vector<SDL_Vertex> corners_;
    std::vector<int> order_;
    std::vector<Rect> clips_;
};
