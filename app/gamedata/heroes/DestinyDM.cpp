#include "gamedata/heroes/DestinyDM.h"

#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <map>

namespace {

std::map<int, DestinyDM::Level> readLevels() {
    std::map<int, DestinyDM::Level> levels;
    for (const Table::Row& row : DataBase::table("s_destiny").all()) {
        DestinyDM::Level level{.level = row["level"].toInt32(),
                               .openStar = row["openStar"].toInt32(),
                               .energy = row["energy"].toInt32(),
                               .source = row["source"].toInt32(),
                               .percent = {}};
        level.percent[Attribute::maxHp] = row["hp"].toReal();
        level.percent[Attribute::attack] = row["attack"].toReal();
        level.percent[Attribute::defence] = row["defend"].toReal();
        level.percent[Attribute::magAtk] = row["magicAttack"].toReal();
        level.percent[Attribute::magDef] = row["magicDefend"].toReal();
        levels[level.level] = level;
    }
    return levels;
}

const std::map<int, DestinyDM::Level>& levels() {
    static Cached<std::map<int, DestinyDM::Level>> all(readLevels);
    return *all;
}

} // namespace

const DestinyDM::Level* DestinyDM::getDataByLevel(int level) {
    auto found = levels().find(level);
    return found == levels().end() ? nullptr : &found->second;
}

int DestinyDM::getMaxLevelinDestiny() {
    return levels().empty() ? 0 : levels().rbegin()->first;
}

int DestinyDM::getDataBySection(int percent) {
    int64_t section = -1;
    int chance = 0;
    for (const Table::Row& row : DataBase::table("s_destiny_section").all()) {
        int64_t begins = row["section"].toInt();
        if (begins > percent || begins <= section) continue;
        section = begins;
        chance = row["probability"].toInt32();
    }
    return chance;
}

int DestinyDM::drawMultiplier(Dice& dice, int chance) {
    if (*dice.randomInt(1, 100) > chance) return 1;
    int64_t luck = *dice.randomInt(1, 100);
    return luck <= 40 ? 2 : luck <= 70 ? 3 : luck <= 90 ? 4 : 5;
}
