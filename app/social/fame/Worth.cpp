#include "social/fame/Worth.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/text/NumberHelper.h"

namespace {

constexpr int PowerDigits = 17, LevelDigits = 4;

} // namespace

void addWorth(Node* on, Vec2 left, FameRankBo::Board board, double worth, double scale) {
    bool power = board == FameRankBo::RANK_FIGHT;
    auto* label =
        place(on->add<Sprite>(commonImage(power ? "label_fight.png" : "label_level.png")), left, Left);
    label->setScale(scale);
    auto* digits =
        on->add<BitmapLabel>(numberFont(power ? PowerDigits : LevelDigits), NumberHelper::whole(worth));
    place(digits, left + Vec2{(label->size().width + 8) * scale, 0}, Left)->setScale(scale);
}
