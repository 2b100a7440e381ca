#include "gamedata/trials/ManorDM.h"

#include "gamedata/battle/Fighter.h"
#include "gamedata/campaign/EnemyDM.h"
#include "tables/Cached.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

std::vector<Manor> readManors() {
    struct Spot {
        Vec2 place, flag;
    };
    constexpr Spot spots[] = {{{184, 49}, {104, 11}},
                              {{164, 245}, {92, 28}},
                              {{504, 170}, {90, 20}},
                              {{799, 309}, {-110, 11}},
                              {{854, 76}, {-107, 21}}};
    std::vector<Manor> manors;
    for (const Table::Row& row : DataBase::table("s_manor").all()) {
        size_t number = std::min(manors.size(), std::size(spots) - 1);
        manors.push_back({.manorId = row["manorId"].toInt(),
                          .manorName = row["manorName"].toText(),
                          .bossId = row["bossId"].toInt(),
                          .lordLv = row["lordLv"].toInt32(),
                          .equipQuality = row["equipQuality"].toInt32(),
                          .passAward = parseServerOrDBBagData(Value::parse(row["passAward"].text())),
                          .patrolAward = parseServerOrDBBagData(Value::parse(row["patrolAward"].text())),
                          .descs = row["descs"].toText(),
                          .asset = row["asset"].toText(),
                          .place = spots[number].place,
                          .flag = spots[number].flag});
    }
    return manors;
}

} // namespace

const std::vector<Manor>& ManorDM::getAllManors() {
    static Cached<std::vector<Manor>> manors(readManors);
    return *manors;
}

const Manor* ManorDM::getManorById(int64_t manorId) {
    const std::vector<Manor>& all = getAllManors();
    auto found =
        std::find_if(all.begin(), all.end(), [manorId](const Manor& each) { return each.manorId == manorId; });
    return found == all.end() ? nullptr : &*found;
}

std::vector<Wave> ManorDM::getFighters(int64_t manorId) {
    return EnemyDM::readGroups(DataBase::table("s_manor").first("manorId", manorId));
}

ManorDM::Patrol ManorDM::getPatrolById(int64_t patrolId) {
    Table::Row row = DataBase::table("s_patrol").first("patrolId", patrolId);
    return {{convertServerOrDBTypeToLocal(row["type"].toInt()), row["awardId"].toInt(), row["count"].toReal()},
            row["desc"].toText()};
}
