#include "gamedata/gangs/GangDM.h"

#include "gamedata/CostDM.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/campaign/EnemyDM.h"
#include "tables/Cached.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

std::vector<GangDM::Monster> readMonsters() {
    constexpr int64_t Minute = 60;
    std::vector<GangDM::Monster> monsters;
    for (const Table::Row& row : DataBase::table("s_party_monster").all())
        monsters.push_back({.captureId = row["captureId"].toInt(),
                            .type = row["type"].toInt32(),
                            .name = row["name"].toText(),
                            .passAward = parseServerOrDBBagData(Value::parse(row["passAward"].text())),
                            .bossAward = parseServerOrDBBagData(Value::parse(row["bossAward"].text())),
                            .openLevel = row["openLevel"].toInt32(),
                            .disappear = row["disappear"].toInt() * Minute});
    std::sort(monsters.begin(), monsters.end(),
              [](const GangDM::Monster& a, const GangDM::Monster& b) { return a.captureId < b.captureId; });
    return monsters;
}

const std::vector<GangDM::Monster>& monsters() {
    static Cached<std::vector<GangDM::Monster>> all(readMonsters);
    return *all;
}

} // namespace

GangDM::Level GangDM::getLevelObject(int64_t partyExp) {
    // A row tells the experience at which its level is over. The last one is never played through.
    const Table& levels = DataBase::table("s_party_level");
    auto last = static_cast<int>(levels.size()) - 1;
    int64_t begin = 0;
    for (int level = 1; level < last; ++level) {
        int64_t end = levels.byId(level)["exp"].toInt();
        if (partyExp < end) return {level, std::to_string(level), partyExp - begin, end - begin};
        begin = end;
    }
    return {.level = last, .name = std::to_string(last) + text("GangText", 182)};
}

GangDM::Worship GangDM::getWorship(int type) {
    switch (type) {
    case 1: return {.power = 15};
    case 2: return {.coin = 30000, .power = 30};
    case 3: return {.ingot = 150, .power = 100};
    default: return {};
    }
}

GangDM::Contribute GangDM::getContribute(int type) {
    Table::Row row = DataBase::table("s_party_contribute").byId(type);
    int costType = row["cost"].toInt32();
    return {.cost = CostDM::price(costType, 1).value_or(0),
            .inCoins = CostDM::isPaidInCoins(costType, 1),
            .partyExp = row["partyExp"].toInt(),
            .power = row["power"].toInt(),
            .awards = parseServerOrDBBagData(Value::parse(row["awardList"].text()))};
}

std::string GangDM::getTrends(int type, const Value::List& params) {
    return fill(DataBase::table("s_party_trends").byId(type)["content"].text(), params);
}

const GangDM::Monster* GangDM::getCaptureById(int64_t captureId) {
    for (const Monster& monster : monsters())
        if (monster.captureId == captureId) return &monster;
    return nullptr;
}

std::vector<const GangDM::Monster*> GangDM::getCaptureByType(Monster::Type type) {
    std::vector<const Monster*> found;
    for (const Monster& monster : monsters())
        if (monster.type == type) found.push_back(&monster);
    return found;
}

std::vector<Wave> GangDM::getFighters(int64_t captureId) {
    return EnemyDM::readGroups(DataBase::table("s_party_monster").byId(captureId));
}
