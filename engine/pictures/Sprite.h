#pragma once

#include "engine/pictures/Canvas.h"
#include "engine/pictures/Frames.h"
#include "engine/world/Node.h"

#include <optional>

/// A picture: a file or a frame of an atlas, by name. Its size follows the picture, its anchor is the centre.
class Sprite : public Node {
public:
    Sprite();
    explicit Sprite(const std::string& picture);
    explicit Sprite(Frame frame);

    /// True when there is no picture to show: the file is missing or broken.
    bool empty() const { return !frame_; }
    /// Changes the picture and, with it, the size. False leaves the sprite empty.
    bool setPicture(const std::string& picture);
    void setFrame(Frame frame);
    const Frame& frame() const { return frame_; }

    /// Shows only a part of the picture, in its pixels from the upper left; the size follows.
    void setCrop(Rect part);
    /// Swaps left and right within the same place.
    void setMirrored(bool mirrored) { mirrored_ = mirrored; }
    bool mirrored() const { return mirrored_; }
    /// Shows the picture in shades of grey. Tinting with `setColor` is another thing.
    void setGrey(bool grey) { grey_ = grey; }
    bool grey() const { return grey_; }
    void setBlend(Blend blend) { blend_ = blend; }

    /// Shows only a sector of the picture, clockwise from the top, in percent of the full turn.
    void setSweep(double percent) { sweep_ = percent; }
    double sweep() const { return sweep_; }

    /// Runs through frames for ever: `playFrames(Frames::series("loading%02d.png"))`.
    void playFrames(std::vector<Frame> frames, double secondsEach = 1.0 / 30);
    void stopFrames();

protected:
    void paint(Canvas& canvas) override;

private:
    const Texture& texture() const { return grey_ ? *frame_.texture->grey() : *frame_.texture; }
    void drawSector(Canvas& canvas) const;

    Frame frame_;
    double sweep_ = 100;
    TimerId framesTimer_ = 0;
    Blend blend_ = Blend::Normal;
    bool mirrored_ = false;
    bool grey_ = false;
};
