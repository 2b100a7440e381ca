#include "lineup/ground/EnemyShowView.h"

#include "engine/services/Nth.h"
#include "kit/icons/HeroHead.h"
#include "lineup/HpShare.h"
#include "lineup/ground/StandingHero.h"

EnemyShowView::EnemyShowView(const FightList& heroes)
    : FormatView(FORMAT_DIRECTION_LEFT) {
    for (int slot = 1; slot <= SLOTS; ++slot) {
        const HeroTable* hero = nth(heroes, slot);
        if (!hero) continue;
        HeroHead::extendItemViewToShowTipInfo(putHero(slot, *hero)->body(), *hero);
        nth(hp_, slot) = hpShare(*hero);
    }
}

void EnemyShowView::showHeroHp() {
    for (int slot = 1; slot <= SLOTS; ++slot)
        if (StandingHero* hero = getPositionHeadAtIndex(slot)) hero->showHp(nth(hp_, slot));
}
