#include "gamedata/heroes/TrainDM.h"

#include "gamedata/heroes/HeroDM.h"
#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <unordered_map>

namespace {

using Caps = std::unordered_map<int64_t, std::array<double, TrainDM::trained.size()>>;

Caps readCaps() {
    Caps caps;
    for (const Table::Row& row : DataBase::table("s_foster_hero").all()) {
        int64_t fosterId = row["type"].toInt();
        if (fosterId < 1 || fosterId > static_cast<int64_t>(TrainDM::trained.size())) continue;
        double& cap = caps[row["heroId"].toInt()][fosterId - 1];
        cap = std::max(cap, row["maxValue"].toReal());
    }
    return caps;
}

} // namespace

double TrainDM::getHeroTrainMaxValue(int64_t heroId, int fosterId) {
    static Cached<Caps> caps(readCaps);
    constexpr int64_t AnyHero = 0;
    auto found = caps->find(heroId);
    if (found == caps->end()) found = caps->find(AnyHero);
    bool known = found != caps->end() && fosterId >= 1 && fosterId <= static_cast<int>(trained.size());
    return known ? found->second[fosterId - 1] : 0;
}

double TrainDM::getHeroTrainLimit(const HeroTable& hero, int fosterId) {
    AttributeValues most =
        HeroDM::getHeroAttribute(hero.heroId, hero.heroStar, hero.heroStarStep, HeroDM::getHeroMaxLevel());
    return most[trained[fosterId - 1]] * getHeroTrainMaxValue(hero.heroId, fosterId) / 100;
}
