#include "player/guide/GuideAims.h"

#include "engine/services/Nth.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/DestinyDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/campaign/CombatProgress.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/HeroBO.h"
#include "player/tasks/SignInHelper.h"
#include "shell/Session.h"

#include <algorithm>
#include <map>

namespace {

bool hasWon(int64_t combatId) {
    return CombatProgress::hasFighted(VIEW_FOR_CHAPTER, combatId);
}

/// He has come, or waits for coins that the player hasn't. His souls may still be on their way.
bool hasNoCall(int64_t heroId) {
    const HeroKind& hero = heroKind(heroId);
    bool canPay = session<Lord>().coin >= HeroDM::getHeroRecruitCost(hero.defaltStar);
    return UserData::hasHero(heroId) || (HeroBO::canRecruit(hero) && !canPay);
}

bool hasNoChest(int64_t combatId) {
    constexpr int opens = 3;
    const CombatRecord* record = CombatProgress::getFightCombat(VIEW_FOR_CHAPTER, combatId);
    return !record || record->star < opens || record->pass;
}

bool hasNoUpgrade(int64_t heroId) {
    for (int slot = 1; slot <= 4; ++slot)
        if (EquipBO::isHeroEquipCanMerge(heroId, slot) == EquipBO::Readiness::Ready) return false;
    return true;
}

/// Its four pieces are all at their last level, or come there with what is in the bag.
bool hasNoPromotion(int64_t heroId) {
    const HeroTable* hero = session<Roster>().find(heroId);
    for (int slot = 1; hero && slot <= 4; ++slot) {
        bool full = !EquipDM::canEquitUpgrade(hero->quality, nth(hero->equipLv, slot));
        if (!full && EquipBO::isHeroEquipCanMerge(heroId, slot) != EquipBO::Readiness::Ready) return true;
    }
    return !hero;
}

/// With all destiny stones, and without luck.
bool hasNoDestiny(int64_t heroId) {
    const HeroTable* hero = session<Roster>().find(heroId);
    const DestinyDM::Level* level = hero ? DestinyDM::getDataByLevel(hero->destinyLevel) : nullptr;
    return !level ||
           hero->destinyEnergy + BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_DESTINY_STONE) < level->energy;
}

bool hasSignedIn(int64_t) {
    return !SignInHelper::canSignToday();
}

} // namespace

bool GuideAims::isReached(const Value& aim) {
    static const std::map<std::string, bool (*)(int64_t)> nothingLeft = {
        {"won", hasWon},           {"hero", UserData::hasHero}, {"call", hasNoCall},
        {"chest", hasNoChest},     {"equipment", hasNoUpgrade}, {"suit", hasNoPromotion},
        {"destiny", hasNoDestiny}, {"signIn", hasSignedIn}};
    return aim && std::ranges::all_of(aim.fields(), [](const Value::Field& each) {
               return nothingLeft.at(each.first)(each.second.toInt());
           });
}
