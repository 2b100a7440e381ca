#include "server/neighbours/Lords.h"

#include "gamedata/heroes/HeroValueDM.h"
#include "player/heroes/HeroRecord.h"
#include "server/neighbours/Names.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <random>

namespace {

constexpr int64_t FirstId = 300000;
/// The arena opens at level 15; at its top are those of the highest levels.
constexpr double Lowest = 14, Highest = 74, Steepness = 1.5;

int64_t levelAt(int64_t rank) {
    double height = static_cast<double>(Lords::Places - rank) / static_cast<double>(Lords::Places);
    return std::lround(Lowest + (Highest - Lowest) * std::pow(std::max(0.0, height), Steepness));
}

/// Quality and level of the equipment.
std::pair<int64_t, int64_t> equipmentAt(int64_t level) {
    if (level < 35) return {2, std::clamp<int64_t>(level / 6, 3, 5)};
    return level < 60 ? std::pair<int64_t, int64_t>(3, level / 6)
                      : std::pair<int64_t, int64_t>(4, level / 6 + 1);
}

Value heroOf(int64_t heroId, int64_t position, int64_t level) {
    Value hero = Value::record({{"heroId", heroId}, {"position", position}, {"level", level}});
    auto [quality, pieces] = equipmentAt(level);
    hero.set("star", std::clamp<int64_t>(level / 20 + 1, 1, 5)).set("equipQuality", quality);
    for (const char* piece : {"equipLv1", "equipLv2", "equipLv3", "equipLv4"}) hero.set(piece, pieces);
    hero.set("skillLv1", std::max<int64_t>(1, level - 2)).set("skillLv2", std::max<int64_t>(1, level / 2));
    if (level > 40) hero.set("skillLv3", level - 30);
    return hero;
}

} // namespace

Lords::Lord Lords::atRank(int64_t rank) {
    constexpr int64_t Portraits = 24;
    return {FirstId + rank, rank, Names::ofLord(rank), rank % Portraits + 1, levelAt(rank)};
}

Lords::Lord Lords::ofLevel(int64_t level, uint64_t number) {
    constexpr int64_t AtEachLevel = 30;
    double height = (static_cast<double>(level) - Lowest) / (Highest - Lowest);
    int64_t rank =
        std::lround(static_cast<double>(Places) * (1 - std::pow(std::clamp(height, 0.0, 1.0), 1 / Steepness)));
    return atRank(
        std::clamp<int64_t>(rank + static_cast<int64_t>(number % AtEachLevel) - AtEachLevel / 2, 1, Places));
}

bool Lords::isOne(const Value& lordId) {
    constexpr int64_t BehindTheLast = 3; // whom newcomers meet in the arena
    return lordId.toInt() > FirstId && lordId.toInt() <= FirstId + Places + BehindTheLast;
}

Lords::Lord Lords::find(const Value& lordId) {
    return isOne(lordId) ? atRank(lordId.toInt() - FirstId) : Lord();
}

Value Lords::lineup(const Lord& lord) {
    std::mt19937 dice(static_cast<uint32_t>(lord.rank));
    std::vector<Table::Row> heroes = DataBase::table("s_hero").all("canGet", 0);
    int64_t fighters = lord.level < 20 ? 4 : lord.level < 30 ? 5 : 6;
    Value lineup = Value::list();
    for (int64_t position = 1; position <= fighters; ++position) {
        size_t drawn = dice() % heroes.size();
        lineup.push(heroOf(heroes[drawn]["heroId"].toInt(), position, lord.level - dice() % 3));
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
