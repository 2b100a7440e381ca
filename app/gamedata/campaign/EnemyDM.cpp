#include "gamedata/campaign/EnemyDM.h"

#include "engine/services/Nth.h"
#include "gamedata/Within.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"

#include <algorithm>

Wave EnemyDM::readGroup(const Table::Row& row, const char* column) {
    int level = row["monsterLv"].toInt32(1);
    int quality = row["equipQuality"].toInt32();
    Wave wave;
    int64_t next = 1;
    for (const Value& entry : Value::parse(row[column].text()).items()) {
        // Drills leave out the slot: there they stand in the order of the list.
        size_t hero = entry.size() == 4 ? 0 : 1;
        int64_t slot = hero == 0 ? next++ : entry[0].toInt();
        if (slot < 1 || slot > static_cast<int64_t>(wave.size())) continue;
        std::optional<Fighter>& place = nth(wave, slot);
        const HeroKind& kind = heroKind(entry[hero].toInt());
        if (place || kind.heroId == 0) continue;
        place.emplace(Fighter{.hero = {.heroId = kind.heroId,
                                       .kind = &kind,
                                       .heroLv = level,
                                       .heroStar = within(entry[hero + 1], 1, HeroDM::heroMaxStar),
                                       .quality = quality,
                                       .atkCof = entry[hero + 2].toReal(100),
                                       .hpCof = entry[hero + 3].toReal(100)}});
        for (int skill = 1; skill <= 4; ++skill)
            nth(place->hero.skillLv, skill) = getSkillLevel(quality, skill, level);
    }
    return wave;
}

std::vector<Wave> EnemyDM::readGroups(const Table::Row& row, const std::string& prefix) {
    std::vector<Wave> waves;
    for (const char* group : {"group1", "group2", "group3"})
        if (row[prefix + group]) waves.push_back(readGroup(row, (prefix + group).c_str()));
    return waves;
}

int EnemyDM::getSkillLevel(int quality, int index, int heroLv) {
    return quality < index ? 0 : std::max(0, SkillDM::getMaxLevel(index, heroLv));
}
