#include "server/bots/Lords.h"

#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/DestinyDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/items/EquipDM.h"
#include "player/heroes/HeroRecord.h"
#include "server/bots/Names.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <random>

namespace {

constexpr int64_t FirstId = 300000;
/// Whom newcomers meet in the arena.
constexpr int64_t BehindTheLast = 3;
/// The arena opens at level 15; at its top are those who have played longest.
constexpr double Lowest = 15, Highest = 74, Steepness = 1.5;

/// How far a lord has come, by what his heroes are worth: the level at which others are as strong.
double ageAt(int64_t rank) {
    double height = static_cast<double>(Lords::Places - rank) / static_cast<double>(Lords::Places);
    return Lowest + (Highest - Lowest) * std::pow(std::max(0.0, height), Steepness);
}

/// Some hurry on to the next level, others take their time and are better equipped for theirs.
int64_t levelAt(int64_t rank) {
    constexpr double Grown = 30;
    constexpr int64_t Slowest = -5, Leads = 9, Shuffle = 7;
    double age = ageAt(rank), share = std::clamp((age - Lowest) / (Grown - Lowest), 0.0, 1.0);
    return std::lround(age + share * static_cast<double>(Slowest + rank * Shuffle % Leads));
}

/// The best piece that a hero of that level can wear.
int64_t pieceAt(int64_t equipId, int64_t heroLevel) {
    int level = 1;
    for (const EquipDM::Level* next; (next = EquipDM::getEquipInfo(equipId, level + 1)); ++level)
        if (next->heroLv > heroLevel) break;
    return level;
}

/// Stars grow with the age; who is ahead of his level has some more, who is behind it some less.
double starsAt(double age, int64_t level) {
    constexpr double FirstAt = 15, ForAStar = 9.7, ForALevel = 0.15;
    return 1 + (age - FirstAt) / ForAStar + (age - static_cast<double>(level)) * ForALevel;
}

/// As far as the stars let it rise.
int64_t destinyAt(double age, int64_t star) {
    constexpr double ForALevel = 6;
    int level = 1;
    for (const DestinyDM::Level* next;
         (next = DestinyDM::getDataByLevel(level + 1)) && next->openStar <= star && level < age / ForALevel;)
        ++level;
    return level;
}

int64_t weaponAt(double age) {
    constexpr double FirstAt = 30, ForALevel = 5;
    return std::max<int64_t>(0, std::lround((age - FirstAt) / ForALevel));
}

/// There are never enough skill points for all of them at once.
int64_t skillAt(int index, double age, int64_t level) {
    constexpr double None = 10, All = 45;
    double most = SkillDM::getMaxLevel(index, static_cast<int>(level)) - 1;
    return std::max<int64_t>(1, std::lround(most * std::min(1.0, (age - None) / (All - None))));
}

Value heroOf(const HeroKind& kind, int64_t position, int64_t level, double age) {
    double stars = std::clamp<double>(starsAt(age, level), kind.defaltStar, HeroDM::heroMaxStar);
    auto star = static_cast<int64_t>(stars);
    Value hero = Value::record({{"heroId", kind.heroId}, {"position", position}, {"level", level}});
    hero.set("star", star).set("starStep", std::floor((stars - std::floor(stars)) * HeroDM::heroStarStep));
    hero.set("destinyLevel", destinyAt(age, star)).set("spEqLv1", weaponAt(age));
    for (size_t slot = 0; slot < 4; ++slot)
        hero.set("equipLv" + std::to_string(slot + 1), pieceAt(kind.equips[slot], level));
    int quality = EquipDM::getQuality(1, hero["equipLv1"].toInt32());
    hero.set("equipQuality", quality);
    for (int skill = 1; skill <= quality; ++skill)
        hero.set("skillLv" + std::to_string(skill), skillAt(skill, age, level));
    return hero;
}

/// Among those near a rank the first who misses nothing, else who misses least. Three numbers in a row look
/// among different ones.
template<class Miss>
Lords::Lord findNear(int64_t rank, uint64_t number, const Miss& miss) {
    constexpr int64_t Near = 402, Stride = 39, Kinds = 3;
    int64_t first = std::clamp<int64_t>(rank - Near / 2, 1, Lords::Places - Near) / Kinds * Kinds + 1;
    auto candidate = [&](int64_t i) {
        return Lords::atRank(first + (static_cast<int64_t>(number % Near) + i * Stride) % Near);
    };
    Lords::Lord found = candidate(0);
    auto least = miss(found);
    for (int64_t i = 1; i < Near / Kinds && least != decltype(least)(); ++i) {
        Lords::Lord lord = candidate(i);
        if (auto missed = miss(lord); missed < least) {
            found = lord;
            least = missed;
        }
    }
    return found;
}

} // namespace

int64_t Lords::Range::miss(int64_t value) const {
    return std::max({least - value, value - most, int64_t(0)});
}

Lords::Lord Lords::atRank(int64_t rank) {
    constexpr int64_t Portraits = 24;
    return {FirstId + rank, rank, Names::ofLord(rank), rank % Portraits + 1, levelAt(rank)};
}

Lords::Lord Lords::ofLevel(int64_t level, uint64_t number) {
    double height = (static_cast<double>(level) - Lowest) / (Highest - Lowest);
    int64_t rank =
        std::lround(static_cast<double>(Places) * (1 - std::pow(std::clamp(height, 0.0, 1.0), 1 / Steepness)));
    return findNear(rank, number, [level](const Lord& lord) { return std::abs(lord.level - level); });
}

Lords::Lord Lords::ofStrength(Range fightValue, Range level, uint64_t number) {
    int64_t first = 1, last = Places;
    while (first < last) {
        int64_t middle = (first + last) / 2;
        Lords::fightValue(atRank(middle)) > fightValue.most ? first = middle + 1 : last = middle;
    }
    return findNear(first, number, [&](const Lord& lord) {
        return std::pair(fightValue.miss(Lords::fightValue(lord)), level.miss(lord.level));
    });
}

bool Lords::isOne(const Value& lordId) {
    return lordId.toInt() > FirstId && lordId.toInt() <= FirstId + Places + BehindTheLast;
}

bool Lords::isNameOfOne(const Value& name) {
    for (int64_t rank = 1; rank <= Places + BehindTheLast; ++rank)
        if (name == Names::ofLord(rank)) return true;
    return false;
}

Lords::Lord Lords::find(const Value& lordId) {
    return isOne(lordId) ? atRank(lordId.toInt() - FirstId) : Lord();
}

Value Lords::lineup(const Lord& lord) {
    std::mt19937 dice(static_cast<uint32_t>(lord.rank));
    std::vector<const HeroKind*> heroes = HeroDM::getAllHero();
    int64_t fighters = lord.level < 18 ? SLOTS - 1 : SLOTS;
    Value lineup = Value::list();
    for (int64_t position = 1; position <= fighters; ++position) {
        int row = position <= LANES ? HERO_POSITION_FRONT : HERO_POSITION_REAR;
        size_t drawn = dice() % heroes.size();
        while (heroes[drawn]->pos != row) drawn = dice() % heroes.size();
        lineup.push(heroOf(*heroes[drawn], position, lord.level - dice() % 3, ageAt(lord.rank)));
        heroes.erase(heroes.begin() + static_cast<std::ptrdiff_t>(drawn));
    }
    return lineup;
}

Value Lords::unhurt(const Lord& lord, size_t heroes) {
    constexpr int64_t All = 4294967295;
    Value whole = lineup(lord), first = Value::list();
    for (size_t i = 0; i < std::min(heroes, whole.size()); ++i) first.push(whole[i].copy().set("hp", All));
    return first;
}

int64_t Lords::fightValue(const Lord& lord) {
    static std::map<int64_t, int64_t> known;
    auto [value, isNew] = known.try_emplace(lord.rank);
    if (isNew)
        for (const Value& hero : lineup(lord).items())
            value->second += HeroValueDM::getHeroFightValue(HeroRecord::parseHeroTable(hero));
    return value->second;
}

Value Lords::asListed(const Lord& lord) {
    return Value::record(
        {{"lordId", lord.id}, {"lordName", lord.name}, {"lordIcon", lord.icon}, {"lordLevel", lord.level}});
}

Value Lords::asFighter(const Lord& lord) {
    return Value::record(
        {{"lordId", lord.id}, {"nick", lord.name}, {"icon", lord.icon}, {"level", lord.level}});
}
