#include "gamedata/battle/Formation.h"

#include "gamedata/battle/ModeRow.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "shell/Session.h"

#include <algorithm>

LaneOrder defaultLaneOrder(int64_t front, int64_t rear) {
    if (front == 0 || rear == 0) return {front + rear};
    // A hero who gathers energy leaves it to the other.
    constexpr int Gatherer = 1;
    bool frontGathers = heroKind(front).spacial == Gatherer, rearGathers = heroKind(rear).spacial == Gatherer;
    if (frontGathers == rearGathers) return {rear, front, rear, front};
    return {frontGathers ? rear : front};
}

FightList getFightList(FormationPurpose purpose) {
    const HeroTable* hired = HeroDM::getEmployHero(employTypeOf(purpose));
    FightList heroes = {};
    for (size_t slot = 0; slot < heroes.size(); ++slot) {
        const Formation::Slot& place = session<Formations>()[purpose].slots[slot];
        if (!place.hired)
            heroes[slot] = session<Roster>().find(place.heroId);
        else if (hired && hired->heroId == place.heroId)
            heroes[slot] = hired;
    }
    return heroes;
}

BySlot<std::optional<HeroTable>> copyFightList(FormationPurpose purpose) {
    BySlot<std::optional<HeroTable>> copies;
    std::ranges::transform(getFightList(purpose), copies.begin(),
                           [](const HeroTable* hero) { return hero ? std::optional(*hero) : std::nullopt; });
    return copies;
}
