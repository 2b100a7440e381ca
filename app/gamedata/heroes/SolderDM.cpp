#include "gamedata/heroes/SolderDM.h"

#include "gamedata/heroes/AttributeDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <map>

namespace {

/// Bonds by the number of the hero, camp, vocation or row that they help.
using Groups = std::map<int64_t, std::vector<const Solder*>>;

struct Bonds {
    std::map<int64_t, Solder> all;
    std::map<int64_t, std::vector<const Solder*>> ofOwner;
    Groups forHero, forCamp, forVocation, forPosition;
};

Solder readSolder(const Table::Row& row) {
    Solder solder{.solderId = row["solderId"].toInt(),
                  .name = row["solderName"].toText(),
                  .desc = row["solderDesc"].toText(),
                  .condition = DataBase::numbers(row["solderCondition"]),
                  .targets = DataBase::numbers(row["targe"]),
                  .camp = row["camp"].toInt32(),
                  .vocation = row["vocation"].toInt32(),
                  .position = row["position"].toInt32()};
    for (size_t i = 0; i < solder.percent.all.size(); ++i)
        solder.percent.all[i] = row[AttributeDM::getName(static_cast<Attribute>(i))].toReal();
    return solder;
}

void groupByTarget(Bonds& bonds) {
    std::vector<const Solder*> forEverybody;
    for (const auto& [id, solder] : bonds.all) {
        for (int64_t heroId : solder.targets) bonds.forHero[heroId].push_back(&solder);
        if (!solder.targets.empty()) continue;
        if (solder.camp > 0) bonds.forCamp[solder.camp].push_back(&solder);
        if (solder.vocation > 0) bonds.forVocation[solder.vocation].push_back(&solder);
        if (solder.position > 0) bonds.forPosition[solder.position].push_back(&solder);
        if (solder.camp <= 0 && solder.vocation <= 0 && solder.position <= 0) forEverybody.push_back(&solder);
    }
    // One that helps everybody joins each group that some other bond has made, and is there for who has none.
    for (Groups* groups : {&bonds.forCamp, &bonds.forVocation, &bonds.forPosition}) {
        groups->try_emplace(0);
        for (auto& [number, group] : *groups)
            group.insert(group.end(), forEverybody.begin(), forEverybody.end());
    }
}

Bonds readBonds() {
    Bonds bonds;
    for (const Table::Row& row : DataBase::table("s_solder").all())
        bonds.all.emplace(row["solderId"].toInt(), readSolder(row));
    for (const Table::Row& row : DataBase::table("s_hero_solder").all()) {
        auto found = bonds.all.find(row["solderId"].toInt());
        if (found == bonds.all.end() || found->second.owner != 0) continue;
        found->second.owner = row["heroId"].toInt();
        found->second.level = row["level"].toInt32();
    }
    for (const auto& [id, solder] : bonds.all) bonds.ofOwner[solder.owner].push_back(&solder);
    groupByTarget(bonds);
    return bonds;
}

const Bonds& bonds() {
    static Cached<Bonds> all(readBonds);
    return *all;
}

const std::vector<const Solder*>& at(const Groups& groups, int64_t number) {
    static const std::vector<const Solder*> none;
    auto found = groups.find(number);
    return found == groups.end() ? none : found->second;
}

const HeroTable* find(const FightList& lineup, int64_t heroId) {
    auto found = std::find_if(lineup.begin(), lineup.end(),
                              [heroId](const HeroTable* hero) { return hero && hero->heroId == heroId; });
    return found == lineup.end() ? nullptr : *found;
}

bool allStand(const FightList& lineup, const std::vector<int64_t>& heroes) {
    return std::all_of(heroes.begin(), heroes.end(), [&](int64_t id) { return find(lineup, id) != nullptr; });
}

HeroPosition rowOf(const FightList& lineup, int64_t heroId) {
    for (size_t slot = 0; slot < lineup.size(); ++slot)
        if (lineup[slot] && lineup[slot]->heroId == heroId)
            return slot < LANES ? HERO_POSITION_FRONT : HERO_POSITION_REAR;
    return HERO_POSITION_FRONT;
}

} // namespace

const std::vector<const Solder*>& SolderDM::getHeroSolder(int64_t heroId) {
    return at(bonds().ofOwner, heroId);
}

SolderDM::State SolderDM::getHeroSolderState(FormationPurpose purpose, const HeroTable& hero,
                                             const Solder& solder) {
    if (hero.heroLv < solder.level) return State::LevelTooLow;
    // A hired hero is no friend of the player's own.
    FightList own = getFightList(purpose);
    for (const HeroTable*& each : own)
        if (each && each->isEmploy) each = nullptr;
    return allStand(own, solder.condition) ? State::Active : State::HeroMissing;
}

int SolderDM::getHeroActiveJiPanSkillNum(FormationPurpose purpose, const HeroTable& hero) {
    const auto& own = getHeroSolder(hero.heroId);
    auto active = std::count_if(own.begin(), own.end(), [&](const Solder* solder) {
        return getHeroSolderState(purpose, hero, *solder) == State::Active;
    });
    return static_cast<int>(active);
}

bool SolderDM::isHeroSolderActive(const FightList& lineup, const Solder& solder) {
    const HeroTable* owner = find(lineup, solder.owner);
    return owner && owner->heroLv >= solder.level && allStand(lineup, solder.condition);
}

std::vector<const Solder*> SolderDM::getHeroAllActiveTargetJiPanSkill(const FightList& lineup,
                                                                      const HeroTable& hero) {
    std::vector<const Solder*> active;
    for (const auto* group :
         {&at(bonds().forHero, hero.heroId), &at(bonds().forCamp, hero.kind->camp),
          &at(bonds().forVocation, hero.kind->vocation), &at(bonds().forPosition, rowOf(lineup, hero.heroId))})
        std::copy_if(group->begin(), group->end(), std::back_inserter(active),
                     [&lineup](const Solder* solder) { return isHeroSolderActive(lineup, *solder); });
    return active;
}

AttributeValues SolderDM::getHeroJiPanAttr(const FightList& lineup, const HeroTable& hero) {
    AttributeValues percent;
    for (const Solder* solder : getHeroAllActiveTargetJiPanSkill(lineup, hero))
        for (size_t i = 0; i < percent.all.size(); ++i) percent.all[i] += solder->percent.all[i];
    return percent;
}
