#include "kit/icons/RankMark.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"

void addRankMark(Node* on, Vec2 middle, int place, double scale) {
    constexpr int Medals = 3, Digits = 1;
    if (place < 1) return;
    std::string number = std::to_string(place);
    Ref<Node> mark = place <= Medals ? Ref<Node>(make<Sprite>(commonImage("icon_rank_" + number + ".png")))
                                     : Ref<Node>(make<BitmapLabel>(numberFont(Digits), number));
    mark->setScale(scale);
    on->addChild(::place(mark.get(), middle, Center));
}
