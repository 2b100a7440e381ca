#include "server/Ladder.h"

#include "gamedata/heroes/HeroValueDM.h"
#include "player/heroes/HeroRecord.h"
#include "server/rules/Names.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace {

constexpr int64_t FirstId = 300000;

/// The arena opens at level 15; at its top are those of the highest levels.
int64_t levelAt(int64_t rank) {
    constexpr double Lowest = 14, Highest = 74;
    double height = static_cast<double>(Ladder::Places - rank) / static_cast<double>(Ladder::Places);
    return std::lround(Lowest + (Highest - Lowest) * std::pow(height, 1.5));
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

/// The same heroes for the same rank.
Value lineupAt(int64_t rank) {
    std::mt19937 dice(static_cast<uint32_t>(rank));
    std::vector<Table::Row> heroes = DataBase::table("s_hero").all("canGet", 0);
    int64_t level = levelAt(rank), fighters = level < 20 ? 4 : level < 30 ? 5 : 6;
    Value lineup = Value::list();
    for (int64_t position = 1; position <= fighters; ++position) {
        size_t drawn = dice() % heroes.size();
        lineup.push(heroOf(heroes[drawn]["heroId"].toInt(), position, level - dice() % 3));
        heroes.erase(heroes.begin() + static_cast<std::ptrdiff_t>(drawn));
    }
    return lineup;
}

} // namespace

Value Ladder::lordAt(int64_t rank) {
    constexpr int64_t Portraits = 24;
    int64_t power = 0;
    for (const Value& hero : lineupAt(rank).items())
        power += HeroValueDM::getHeroFightValue(HeroRecord::parseHeroTable(hero));
    Value lord = Value::record({{"lordId", FirstId + rank}, {"mold", 2}, {"rank", rank}, {"partyName", ""}});
    lord.set("nick", Names::ofRival(rank)).set("icon", rank % Portraits + 1).set("level", levelAt(rank));
    return lord.set("fighting", power).set("wintimes", (Places - rank) / 40 + rank % 7);
}

bool Ladder::isLord(const Value& lordId) {
    return lordId.toInt() > FirstId && lordId.toInt() <= FirstId + Places + 3;
}

Value Ladder::defenceOf(const Value& lordId) {
    return Value::record({{"rival", lineupAt(lordId.toInt() - FirstId)}});
}
