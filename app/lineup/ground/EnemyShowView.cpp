#include "lineup/ground/EnemyShowView.h"

#include "kit/icons/HeroHead.h"
#include "lineup/HpShare.h"
#include "lineup/ground/StandingHero.h"

EnemyShowView::EnemyShowView(const FightList& heroes)
    : FormatView(FORMAT_DIRECTION_LEFT) {
    for (int slot = 1; slot <= 6; ++slot) {
        const HeroTable* hero = heroes[static_cast<size_t>(slot - 1)];
        if (!hero) continue;
        HeroHead::extendItemViewToShowTipInfo(putHero(slot, *hero)->body(), *hero);
        hp_[static_cast<size_t>(slot - 1)] = hpShare(*hero);
    }
}

void EnemyShowView::showHeroHp() {
    for (int slot = 1; slot <= 6; ++slot)
        if (StandingHero* hero = getPositionHeadAtIndex(slot)) hero->showHp(hp_[static_cast<size_t>(slot - 1)]);
}
