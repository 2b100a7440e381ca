#include "gamedata/gangs/GangCombatDM.h"

#include "gamedata/CostDM.h"
#include "gamedata/items/MetaDM.h"
#include "shell/ManagerTimer.h"
#include "tables/Cached.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

int countGroups(const Table::Row& row) {
    for (int group = 3; group > 0; --group)
        if (row["group" + std::to_string(group)]) return group;
    return 0;
}

/// The tables call pieces materials too.
std::vector<Award> readDrops(const Value& cell) {
    std::vector<Award> drops = parseServerOrDBBagData(Value::parse(cell.text()));
    for (Award& drop : drops)
        if (drop.kind == BAG_KIND_CAILIAO) drop.kind = MetaDM::convertMetaTypeToLocalByMetaId(drop.id);
    return drops;
}

std::vector<GangCombat> readCombats() {
    std::vector<GangCombat> combats;
    for (const Table::Row& row : DataBase::table("s_party_combat").all()) {
        combats.push_back({.combatId = row["combatId"].toInt(),
                           .sectionId = row["sectionId"].toInt32(),
                           .combatType = row["combatType"].toInt32(),
                           .combatName = row["combatName"].toText(),
                           .groups = countGroups(row),
                           .boss = DataBase::numbers(row["boss"]),
                           .drops = readDrops(row["metaDrops"]),
                           .place = {},
                           .pic = row["pic"].toText(),
                           .bgPic = row["bgPic"].toText()});
        if (row["posX"]) combats.back().place = {row["posX"].toReal(), row["posY"].toReal()};
    }
    std::sort(combats.begin(), combats.end(),
              [](const GangCombat& a, const GangCombat& b) { return a.combatId < b.combatId; });
    return combats;
}

const std::vector<GangCombat>& combats() {
    static Cached<std::vector<GangCombat>> all(readCombats);
    return *all;
}

} // namespace

int GangCombatDM::getChapterNum() {
    int last = 1;
    for (const GangCombat& combat : combats()) last = std::max(last, combat.sectionId);
    return last;
}

const GangCombat* GangCombatDM::getCombatDataById(int64_t combatId) {
    for (const GangCombat& combat : combats())
        if (combat.combatId == combatId) return &combat;
    return nullptr;
}

std::vector<const GangCombat*> GangCombatDM::getCombatsBySectionId(int chapter) {
    std::vector<const GangCombat*> found;
    for (const GangCombat& combat : combats())
        if (combat.sectionId == chapter) found.push_back(&combat);
    return found;
}

GangCombatDM::Section GangCombatDM::getSection(int chapter) {
    constexpr const char* BossPic[] = {"r_machao", "r_lvbu", "r_simayi", "r_xunyu"};
    Table::Row row = DataBase::table("s_party_section").first("sectionId", chapter);
    auto boss = static_cast<size_t>(std::clamp(chapter - FirstChapter, 0, 3));
    return {.name = row["name"].toText(),
            .bossPic = BossPic[boss],
            .partyCoin = row["partyCoin"].toReal(),
            .drops = readDrops(row["drops"]),
            .openNeed = row["openNeed"].toInt(),
            .refreshNeed = row["refreshNeed"].toInt()};
}

GangCombatDM::Buff GangCombatDM::getBuffInfo(int64_t bufferId) {
    Table::Row row = DataBase::table("c_party_buff").byId(bufferId);
    return {row["bufferName"].toText(), row["descs"].toText(), row["title"].toText(), row["icon"].toText()};
}

double GangCombatDM::refreshBuffNeed(int n) {
    constexpr int Dearest = 90;
    return CostDM::price(COST_TYPE_GANG_BUFF, n, Dearest).value_or(0);
}

std::string GangCombatDM::transSecToDay(int64_t seconds) {
    if (seconds <= 0) return text("GangText", 159);
    ManagerTimer::Time left = ManagerTimer::date(seconds);
    return fill(text("GangText", 128), {left.day, left.hour});
}
