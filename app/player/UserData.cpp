#include "player/UserData.h"

#include "engine/services/Files.h"
#include "engine/services/Nth.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/Within.h"
#include "gamedata/battle/ModeRow.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "player/UserInfo.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/start/GameConfig.h"

#include <algorithm>
#include <cstdlib>

namespace {

HeroTable* hero(int64_t heroId) {
    return session<Roster>().find(heroId);
}

/// The level of one of the skills that can be raised; nothing for another.
int* skillLevel(int64_t heroId, int index) {
    HeroTable* owner = hero(heroId);
    return owner && index >= 1 && index <= 4 ? &nth(owner->skillLv, index) : nullptr;
}

Formation& formation(FormationPurpose purpose) {
    return session<Formations>()[purpose];
}

/// The server keeps the lineups of defenders and of the ring, and replays bring their own.
bool isKeptHere(FormationPurpose purpose) {
    switch (purpose) {
    case HERO_FIGHT_FOR_ARENA_DEF:
    case HERO_FIGHT_FOR_ORE_DEF:
    case HERO_FIGHT_FOR_ARENA_REPLAY:
    case HERO_FIGHT_FOR_ORE_REPLAY:
    case HERO_FIGHT_FOR_RING: return false;
    default: return true;
    }
}

std::string lineupFile(const char* name) {
    return Files::cacheFolder() + name + "_" + std::to_string(session<Lord>().lordId) + "_" +
           std::to_string(gameConfig().areaId.toInt());
}
constexpr const char* SlotFile = "game_fight_file_041";
constexpr const char* OrderFile = "skill_fight_file_041";

/// A list with one element for each purpose; absent when there is no such file or it is damaged.
Value readLineupFile(const char* name) {
    Value all = Value::parse(Files::read(lineupFile(name)).value_or(""));
    return all.isList() ? all : Value();
}

/// Hired heroes stand there as their negative ids.
void readSlots(FormationPurpose purpose, const Value& ids) {
    auto& slots = formation(purpose).slots;
    bool mayHire = employTypeOf(purpose) != NO_EMPLOY;
    for (size_t i = 0; i < slots.size(); ++i) {
        int64_t id = std::max(ids[i].toInt(), -INT64_MAX);
        if (id < 0 ? mayHire : UserData::hasHero(id)) slots[i] = {std::abs(id), id < 0};
    }
}

void readOrders(FormationPurpose purpose, const Value& lanes) {
    auto& orders = formation(purpose).skillOrder;
    for (size_t lane = 0; lane < orders.size(); ++lane)
        for (size_t place = 0; place < orders[lane].size(); ++place) {
            int64_t id = lanes[lane][place].toInt();
            bool known = UserData::hasHero(id) || UserData::getFightIndex(purpose, id) != 0;
            orders[lane][place] = known ? id : 0;
        }
}

} // namespace

bool UserData::hasHero(int64_t heroId) {
    return hero(heroId) != nullptr;
}

bool UserData::recruitHero(int64_t heroId) {
    const HeroKind& kind = heroKind(heroId);
    if (hasHero(heroId) || kind.heroId == 0 || kind.canGet != 0) return false;
    session<Roster>().heroes.push_back({.heroId = heroId, .kind = &kind, .heroStar = kind.defaltStar});
    NotificationData::notify(HeroJoinedEvent, Value::record({{"heroId", heroId}}));
    return true;
}

std::vector<const HeroKind*> UserData::getUnRecruitHeros() {
    std::vector<const HeroKind*> kinds = HeroDM::getAllHero();
    std::erase_if(kinds, [](const HeroKind* kind) { return hasHero(kind->heroId); });
    return kinds;
}

int UserData::getHeroNumByEquipQuality(int quality) {
    const auto& heroes = session<Roster>().heroes;
    return static_cast<int>(std::count_if(
        heroes.begin(), heroes.end(), [quality](const HeroTable& each) { return each.quality >= quality; }));
}

int UserData::heroAddExp(int64_t heroId, int64_t exp) {
    HeroTable* grown = hero(heroId);
    if (!grown) return 0;
    int before = grown->heroLv;
    auto [rest, level] = HeroDM::addExp(before, grown->heroExp, exp);
    grown->heroExp = rest;
    grown->heroLv = level;
    if (level > before) UserInfo::report("heroLevelUp", {{"heroId", heroId}, {"level", level}});
    return level - before;
}

bool UserData::isHeroExpFull(int heroLv, int64_t heroExp) {
    int cap = LordDM::getHeroMaxLevel(session<Lord>().level);
    // The last level of all needs nothing more; those below stop one point short of the next.
    return heroLv > cap || (heroLv == cap && HeroDM::getExpByLevel(heroLv) - heroExp <= 1);
}

bool UserData::canHeroSkillUpgrade(int64_t heroId, int index) {
    const int* level = skillLevel(heroId, index);
    return level && *level < SkillDM::getMaxLevel(index, hero(heroId)->heroLv);
}

int UserData::getSkillUpgradeMinHeroLevel(int64_t heroId, int index) {
    const int* level = skillLevel(heroId, index);
    return level ? SkillDM::getUpgradeMinHeroLevel(index, *level) : 0;
}

void UserData::upgradeHeroSkill(int64_t heroId, int index) {
    int* level = skillLevel(heroId, index);
    if (!level) return;
    ++*level;
    UserInfo::report("skillUpgrade", {{"heroId", heroId}, {"skillIndex", index}, {"skillLv", *level}});
}

void UserData::upgradeHeroTrainAttr(int64_t heroId, int fosterId, double value) {
    HeroTable* trained = hero(heroId);
    if (!trained || fosterId < 1 || fosterId > 5) return;
    nth(trained->train, fosterId) += value;
    for (double& each : trained->train) each = std::clamp(each, 0.0, Plenty);
}

HeroTable* UserData::getFightHeroAtIndex(FormationPurpose purpose, int slot) {
    const Formation::Slot& place = nth(formation(purpose).slots, slot);
    return place.hired ? nullptr : hero(place.heroId);
}

int UserData::getFightIndex(FormationPurpose purpose, int64_t heroId, std::optional<bool> hired) {
    const auto& slots = formation(purpose).slots;
    auto found = std::find_if(slots.begin(), slots.end(), [&](const Formation::Slot& place) {
        return place.heroId != 0 && place.heroId == heroId && place.hired == hired.value_or(place.hired);
    });
    return found == slots.end() ? 0 : static_cast<int>(found - slots.begin()) + 1;
}

void UserData::setFightHeroAtIndex(FormationPurpose purpose, int slot, int64_t heroId, bool hired) {
    nth(formation(purpose).slots, slot) = {heroId, hired};
}

void UserData::clearMember(FormationPurpose purpose) {
    formation(purpose).slots = {};
}

bool UserData::hasMember(FormationPurpose purpose) {
    return getFightHeroNum(purpose) > 0;
}

int UserData::getFightHeroNum(FormationPurpose purpose) {
    const auto& slots = formation(purpose).slots;
    return static_cast<int>(std::count_if(slots.begin(), slots.end(),
                                          [](const Formation::Slot& place) { return place.heroId != 0; }));
}

void UserData::updateDefaultSkillOrder(FormationPurpose purpose, int lane) {
    auto front = static_cast<size_t>(lane - 1);
    const auto& slots = formation(purpose).slots;
    formation(purpose).skillOrder[front] = defaultLaneOrder(slots[front].heroId, slots[front + LANES].heroId);
}

void UserData::readFightList() {
    Formations& all = session<Formations>();
    // What changed since the login and isn't saved yet outlives a reload.
    if (std::exchange(all.loaded, true)) return;
    Value lineups = readLineupFile(SlotFile), orders = readLineupFile(OrderFile);
    if (!lineups) return;
    for (int number = 1; number < FORMATION_PURPOSES; ++number) {
        auto purpose = static_cast<FormationPurpose>(number);
        auto element = static_cast<size_t>(number - 1);
        if (isKeptHere(purpose)) readSlots(purpose, lineups[element]);
        if (orders)
            readOrders(purpose, orders[element]);
        else
            for (int lane = 1; lane <= LANES; ++lane) updateDefaultSkillOrder(purpose, lane);
    }
}

void UserData::writeFightList() {
    Value lineups = Value::list(), orders = Value::list();
    for (int purpose = 1; purpose < FORMATION_PURPOSES; ++purpose) {
        const Formation& lineup = session<Formations>().byPurpose[static_cast<size_t>(purpose)];
        Value slots = Value::list(), lanes = Value::list();
        for (const Formation::Slot& slot : lineup.slots) slots.push(slot.hired ? -slot.heroId : slot.heroId);
        // The ring has neither a sixth slot nor lanes.
        if (purpose == HERO_FIGHT_FOR_RING) slots.removeItem(5);
        for (const auto& order : lineup.skillOrder)
            lanes.push(Value::list(Value::List(order.begin(), order.end())));
        lineups.push(slots);
        orders.push(purpose == HERO_FIGHT_FOR_RING ? Value::record() : lanes);
    }
    Files::write(lineupFile(SlotFile), lineups.json());
    Files::write(lineupFile(OrderFile), orders.json());
}
