#include "campaign/StageStars.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"

#include <algorithm>

namespace {

constexpr int Most = 3;

} // namespace

Node* addStageStars(Node* on, Vec2 middle, double pitch, int stars) {
    auto* row = place(on->add<Node>(), middle);
    for (int i = 0; i < Most; ++i)
        place(row->add<Sprite>(commonImage(i < stars ? "star.png" : "star_bg.png")), {(i - 1) * pitch, 0});
    return row;
}

Node* addWonStars(Node* on, Vec2 middle, double pitch, int stars) {
    auto* row = place(on->add<Node>(), middle);
    stars = std::clamp(stars, 0, Most);
    for (int i = 0; i < stars; ++i)
        place(row->add<Sprite>(commonImage("star.png")), {(i - (stars - 1) / 2.0) * pitch, 0});
    return row;
}
