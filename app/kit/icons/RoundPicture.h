#pragma once

#include "engine/pictures/Sprite.h"

/// The middle of a picture, cut out round, for portraits in a ring.
///
///     place(plate->add<RoundPicture>(36), {45, 47})->setPicture(LordDM::headPicture(lord.portrait));
class RoundPicture : public Sprite {
public:
    /// As it is seen, whatever the size of the picture.
    explicit RoundPicture(double radius)
        : radius_(radius) {}

protected:
    void paint(Canvas& canvas) override;

private:
    double radius_;
};
