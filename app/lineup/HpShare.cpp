#include "lineup/HpShare.h"

#include "gamedata/heroes/HeroValueDM.h"

#include <algorithm>

double hpShare(const HeroTable& hero, std::optional<int64_t> hp) {
    if (!hp) return 1;
    if (*hp <= 0) return 0;
    double most = hero.heroMaxHp ? static_cast<double>(*hero.heroMaxHp) : HeroValueDM::getHeroMaxHp(hero);
    return most > 0 ? std::min(static_cast<double>(*hp) / most, 1.0) : 1;
}

double hpShare(const HeroTable& hero) {
    return hpShare(hero, hero.heroHp);
}
