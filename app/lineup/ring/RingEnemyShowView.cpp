#include "lineup/ring/RingEnemyShowView.h"

#include "engine/pictures/Sprite.h"
#include "engine/services/Nth.h"
#include "gamedata/battle/Fighter.h"
#include "kit/Place.h"
#include "kit/icons/HeroHead.h"
#include "lineup/HpShare.h"
#include "lineup/ground/StandingHero.h"
#include "player/arena/RingInfo.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

bool hasFought(const std::optional<Fighter>& enemy) {
    return enemy && enemy->hero.heroHp.has_value();
}

} // namespace

const HeroTable* RingEnemies::current(const Wave& enemies) {
    int64_t heroId = session<Ring>().enemyHeroBattleId;
    for (const std::optional<Fighter>& enemy : enemies)
        if (enemy && enemy->hero.heroId == heroId) return &enemy->hero;
    return nullptr;
}

bool RingEnemies::isCurrentKnown(const Wave& enemies) {
    return std::any_of(enemies.begin(), enemies.end(), hasFought);
}

RingEnemyShowView::RingEnemyShowView(const Wave& enemies)
    : FormatView(FORMAT_DIRECTION_LEFT, Ground::Ring) {
    const HeroTable* next = RingEnemies::current(enemies);
    for (int slot = 1; slot <= slotCount(); ++slot) {
        const std::optional<Fighter>& enemy = nth(enemies, slot);
        if (!enemy) continue;
        bool isNext = &enemy->hero == next;
        if (hasFought(enemy) || (isNext && RingEnemies::isCurrentKnown(enemies))) {
            StandingHero* hero = putHero(slot, enemy->hero);
            HeroHead::extendItemViewToShowTipInfo(hero->body(), enemy->hero);
            hero->showHp(hpShare(enemy->hero));
            continue;
        }
        const char* picture = isNext ? "hero/hero_stand_ring_2.png" : "hero/hero_stand_ring.png";
        place(add<Sprite>(commonImage(picture)), spotOf(slot).foot - Vec2{0, 22}, Bottom);
        getPositionBgAtIndex(slot)->setVisible(false);
    }
}
