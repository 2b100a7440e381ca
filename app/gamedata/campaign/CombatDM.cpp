#include "gamedata/campaign/CombatDM.h"

#include "gamedata/battle/Fighter.h"
#include "gamedata/campaign/EnemyDM.h"
#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

Table::Row row(int64_t combatId) {
    return DataBase::table("s_combat").byId(combatId);
}

std::vector<Combat> readCombats() {
    std::vector<Combat> combats;
    for (const Table::Row& stage : DataBase::table("s_combat").all()) {
        Table::Row view = DataBase::table("c_combat_view").byId(stage["combatId"]);
        combats.push_back({.combatId = stage["combatId"].toInt(),
                           .sectionId = stage["sectionId"].toInt32(),
                           .combatName = stage["combatName"].toText(),
                           .combatType = stage["combatType"].toInt32(),
                           .powerCost = stage["powerCost"].toInt32(),
                           .descs = stage["descs"].toText(),
                           .asset = stage["asset"].toText(),
                           .eliteBg = stage["eliteBg"].toInt(),
                           .pic = stage["pic"].toText(),
                           .time = stage["time"].toText(),
                           .place = {view["x"].toReal(), view["y"].toReal()}});
    }
    std::sort(combats.begin(), combats.end(),
              [](const Combat& a, const Combat& b) { return a.combatId < b.combatId; });
    int index = 0, eliteIndex = 0;
    for (Combat& combat : combats) {
        combat.combatIndex = index++;
        if (combat.isElite()) combat.eliteIndex = eliteIndex++;
    }
    return combats;
}

template<class Condition>
std::vector<const Combat*> select(Condition wanted) {
    std::vector<const Combat*> found;
    for (const Combat& combat : CombatDM::getAll())
        if (wanted(combat)) found.push_back(&combat);
    return found;
}

/// The columns that differ between the three campaigns.
struct Columns {
    const char* groupPrefix;
    const char* passAward;
    const char* dropShow;
};
Columns columnsOf(BattleMode mode) {
    switch (mode) {
    case VIEW_FOR_ELITE: return {"s", "elitePassAward", "eliteDropShow"};
    case VIEW_FOR_PURGATORY: return {"p", "purgatoryPassAward", "purgatoryDropShow"};
    default: return {"", "passAward", ""};
    }
}

} // namespace

const std::vector<Combat>& CombatDM::getAll() {
    static Cached<std::vector<Combat>> combats(readCombats);
    return *combats;
}

const Combat* CombatDM::getById(int64_t combatId) {
    const std::vector<Combat>& all = getAll();
    auto found = std::lower_bound(all.begin(), all.end(), combatId,
                                  [](const Combat& combat, int64_t id) { return combat.combatId < id; });
    return found == all.end() || found->combatId != combatId ? nullptr : &*found;
}

std::vector<const Combat*> CombatDM::getCombatsByChapter(int chapter) {
    return select([chapter](const Combat& combat) { return combat.sectionId == chapter; });
}

std::vector<const Combat*> CombatDM::getElites() {
    return select([](const Combat& combat) { return combat.isElite(); });
}

std::vector<const Combat*> CombatDM::getElitesByChapter(int chapter) {
    return select([chapter](const Combat& combat) { return combat.sectionId == chapter && combat.isElite(); });
}

const Combat* CombatDM::getGameLastCombat() {
    return getAll().empty() ? nullptr : &getAll().back();
}

const Combat* CombatDM::getLastEliteInChapter(const Combat& elite) {
    std::vector<const Combat*> elites = getElitesByChapter(elite.sectionId);
    auto place = std::find(elites.begin(), elites.end(), &elite);
    return place == elites.begin() || place == elites.end() ? nullptr : place[-1];
}

std::vector<Wave> CombatDM::getCombatFighters(BattleMode mode, int64_t combatId) {
    return EnemyDM::readGroups(row(combatId), columnsOf(mode).groupPrefix);
}

std::vector<Award> CombatDM::getPassAward(BattleMode mode, int64_t combatId) {
    return parseServerOrDBBagData(Value::parse(row(combatId)[columnsOf(mode).passAward].text()));
}

std::vector<int64_t> CombatDM::getMetaDrops(int64_t combatId) {
    std::vector<int64_t> ids;
    for (const Value& drop : Value::parse(row(combatId)["metaDrops"].text()).items())
        ids.push_back(drop[0].toInt());
    return ids;
}

std::vector<Award> CombatDM::getCombatShowDrop(BattleMode mode, int64_t combatId) {
    Value drop = Value::parse(row(combatId)[columnsOf(mode).dropShow].text());
    return drop ? parseServerOrDBBagData(Value::list({drop})) : std::vector<Award>();
}

int CombatDM::getChapterNum() {
    const Combat* last = getGameLastCombat();
    return last ? last->sectionId : 1;
}

int CombatDM::getChapterLevelLimit(int chapter) {
    return DataBase::table("s_section").byId(chapter)["levelLimit"].toInt32();
}

CombatDM::Chapter CombatDM::getChapter(int chapter) {
    Table::Row view = DataBase::table("c_chapter_view").byId(chapter);
    return {view["title"].toText(), view["asset"].toText()};
}
