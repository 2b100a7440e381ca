#include "campaign/StageStars.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"

Node* addStageStars(Node* on, Vec2 middle, double pitch, int stars) {
    auto* row = place(on->add<Node>(), middle);
    for (int i = 0; i < 3; ++i)
        place(row->add<Sprite>(commonImage(i < stars ? "star.png" : "star_bg.png")), {(i - 1) * pitch, 0});
    return row;
}
