#include "heroes/ShownHero.h"

#include "gamedata/heroes/Roster.h"
#include "player/heroes/HeroRecord.h"
#include "shell/Session.h"

ShownHero::ShownHero(int64_t ownHeroId)
    : copy_(HeroRecord::defaultHeroTable(ownHeroId))
    , own_(true) {}

ShownHero::ShownHero(HeroTable hero, Owner owner)
    : copy_(std::move(hero))
    , owner_(std::move(owner))
    , own_(false) {}

const HeroTable& ShownHero::get() const {
    const HeroTable* own = own_ ? session<Roster>().find(copy_.heroId) : nullptr;
    return own ? *own : copy_;
}
