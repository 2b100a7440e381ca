#include "kit/icons/ArenaRivalFormatView.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/icons/HeroHead.h"

namespace {

constexpr Size Extent = {300, 290};
constexpr double HeadScale = 0.64, HiredScale = 0.47;

} // namespace

ArenaRivalFormatView::ArenaRivalFormatView(const FightList& heroes) {
    setAnchor(Center);
    setSize(Extent);
    for (int slot = 0; slot < SLOTS; ++slot) {
        bool front = slot < LANES;
        double lane = slot % LANES;
        Vec2 at = {Extent.width * (front ? 0.75 : 0.25), Extent.height * (1 - (lane + 0.5) / LANES)};
        if (const HeroTable* hero = heroes[static_cast<size_t>(slot)]) {
            auto* head = place(add<HeroHead>(*hero), at);
            head->setScale(hero->isEmploy ? HiredScale : HeadScale);
            if (hero->heroHp.value_or(1) <= 0) head->setCover(HeroHead::Fallen);
            continue;
        }
        auto* empty = place(add<Sprite>(commonImage("info_bg_42.png")), at);
        empty->setScale(0.78);
        empty->setOpacity(110);
    }
}
