#include "tests/server/Invariants.h"

#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/heroes/DestinyDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Bag.h"
#include "gamedata/items/EquipDM.h"
#include "player/UserInfo.h"
#include "shell/Session.h"

namespace {

bool isPossible(const HeroTable& hero) {
    if (hero.kind != &heroKind(hero.heroId) || hero.heroStar < 1 || hero.heroStar > 7 || hero.quality < 1 ||
        hero.quality > 4 || !DestinyDM::getDataByLevel(hero.destinyLevel) || hero.destinyEnergy < 0)
        return false;
    for (size_t slot = 0; slot < hero.equipLv.size(); ++slot)
        if (!EquipDM::getEquipInfo(hero.kind->equips[slot], hero.equipLv[slot])) return false;
    return HeroValueDM::getHeroMaxHp(hero) > 0 && HeroValueDM::getHeroFightValue(hero) > 0;
}

} // namespace

std::string brokenInvariant() {
    const Lord& lord = session<Lord>();
    if (lord.level < 1 || lord.level > LordDM::getLordMaxLevel())
        return "a lord of level " + std::to_string(lord.level);
    if (!(lord.coin >= 0 && lord.ingot >= 0 && UserInfo::getPower() >= 0))
        return "coins " + std::to_string(lord.coin) + ", ingots " + std::to_string(lord.ingot) + ", power " +
               std::to_string(UserInfo::getPower());
    for (const Award& stack : session<Bag>().stacks)
        if (!(stack.count > 0) || stack.id <= 0)
            return std::to_string(stack.count) + " of item " + std::to_string(stack.id);
    for (const HeroTable& hero : session<Roster>().heroes)
        if (!isPossible(hero)) return "hero " + std::to_string(hero.heroId) + " as he is";
    return {};
}
