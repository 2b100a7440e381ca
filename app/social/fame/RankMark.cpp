#include "social/fame/RankMark.h"

#include "engine/BitmapLabel.h"
#include "engine/Sprite.h"
#include "kit/Place.h"

namespace {

constexpr int Medals = 3;
constexpr int PlaceDigits = 1, PowerDigits = 17, LevelDigits = 4;

} // namespace

void addRankMark(Node* on, Vec2 middle, int place, double scale) {
    std::string number = std::to_string(place);
    Ref<Node> mark = place <= Medals ? Ref<Node>(make<Sprite>(commonImage("icon_rank_" + number + ".png")))
                                     : Ref<Node>(make<BitmapLabel>(numberFont(PlaceDigits), number));
    mark->setScale(scale);
    on->addChild(::place(mark.get(), middle, Center));
}

void addWorth(Node* on, Vec2 left, FameRankBo::Board board, double worth, double scale) {
    bool power = board == FameRankBo::RANK_FIGHT;
    auto* label =
        place(on->add<Sprite>(commonImage(power ? "label_fight.png" : "label_level.png")), left, Left);
    label->setScale(scale);
    auto* digits = on->add<BitmapLabel>(numberFont(power ? PowerDigits : LevelDigits),
                                        std::to_string(static_cast<int64_t>(worth)));
    place(digits, left + Vec2{(label->size().width + 8) * scale, 0}, Left)->setScale(scale);
}
