#pragma once

#include "engine/pictures/Frames.h"
#include "engine/world/Node.h"

/// A frame or panel of any size: the corners of its picture keep their size, edges and centre stretch.
class NinePatch : public Node {
public:
    /// The centre is what stretches, in pixels of the picture from the upper left; without one, the middle
    /// third each way. A size of 0 is the picture's own.
    explicit NinePatch(const std::string& picture, Size size = {}, Rect centre = {});

    bool empty() const { return !frame_; }
    bool setPicture(const std::string& picture, Rect centre = {});
    void setGrey(bool grey) { grey_ = grey; }

protected:
    void paint(Canvas& canvas) override;

private:
    Frame frame_;
    Rect centre_;
    bool grey_ = false;
};
