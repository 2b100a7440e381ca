#include "kit/buttons/PageArrow.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"

Node* addPageArrow(Node* on, Vec2 at, int direction, std::function<void()> tapped, std::string_view sound) {
    constexpr double Sway = 15;
    Node* stand = place(on->add<Node>(), at);
    Vec2 out = {direction * Sway, 0};
    stand->run(repeatForever(sequence(
        {moveBy(1, out, Ease::SineOut), moveBy(2, out * -2, Ease::SineInOut), moveBy(1, out, Ease::SineIn)})));
    auto picture = make<Sprite>(commonImage("btn_prev_normal.png"));
    picture->setMirrored(direction > 0);
    stand->add<ScaleButton>(picture, std::move(tapped))->setSound(sound);
    return stand;
}
