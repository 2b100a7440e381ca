#include "heroes/RosterOrder.h"

#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/Roster.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/heroes/HeroBO.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

double souls(int64_t heroId) {
    return BagBO::count(BAG_KIND_YUANSHEN, heroId);
}

void putFirst(std::vector<int64_t>& heroes, int64_t heroId) {
    auto found = std::ranges::find(heroes, heroId);
    if (found != heroes.end()) std::rotate(heroes.begin(), found, found + 1);
}

} // namespace

std::vector<int64_t> orderOwnHeroes(int vocation) {
    struct Ranked {
        int64_t heroId;
        int level;
        int64_t power;
    };
    std::vector<Ranked> ranked;
    FightList lineup = getFightList(HERO_FIGHT_FOR_COMBAT);
    for (const HeroTable& hero : session<Roster>().heroes)
        if (vocation == 0 || hero.kind->vocation == vocation)
            ranked.push_back({hero.heroId, hero.heroLv, HeroValueDM::getHeroFightValueWidhJiPan(hero, lineup)});
    std::ranges::stable_sort(ranked, [](const Ranked& a, const Ranked& b) {
        return a.level != b.level ? a.level > b.level : a.power > b.power;
    });
    std::vector<int64_t> heroes;
    for (const Ranked& hero : ranked) heroes.push_back(hero.heroId);
    return heroes;
}

RosterOrder orderRoster(int vocation, int64_t firstHeroId) {
    std::vector<int64_t> own = orderOwnHeroes(vocation);
    std::stable_partition(own.begin(), own.end(), [](int64_t id) {
        return UserData::getFightIndex(HERO_FIGHT_FOR_COMBAT, id, false) > 0;
    });
    RosterOrder order;
    for (const HeroKind* hero : UserData::getUnRecruitHeros()) {
        if (vocation != 0 && hero->vocation != vocation) continue;
        (HeroBO::canRecruit(*hero) ? order.upper : order.lower).push_back(hero->heroId);
    }
    order.upper.insert(order.upper.end(), own.begin(), own.end());
    std::ranges::stable_sort(order.lower, [](int64_t a, int64_t b) { return souls(a) > souls(b); });
    putFirst(order.upper, firstHeroId);
    return order;
}
