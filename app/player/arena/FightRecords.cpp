#include "player/arena/FightRecords.h"

#include "gamedata/Within.h"
#include "player/battle/FightGameBO.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/ArenaRequests.h"
#include "protocol/requests/MineRequests.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

FightRecord readRecord(const Value& record) {
    return {.hasReplay = record["data"] == 1,
            .battleId = record["battleId"].toInt(),
            .time = countOf(record["time"]),
            .icon = record["icon"].toInt(),
            .level = within<int>(record["level"], 1, INT32_MAX)};
}

struct ArenaRecords {
    int64_t toldAt = 0; ///< by the server: the ages of the challenges are of that moment
    bool hasNews = false;
};

std::vector<FightRecord> readArena() {
    int64_t since = std::max<int64_t>(ManagerTimer::getCurGameTIme() - session<ArenaRecords>().toldAt, 0);
    std::vector<FightRecord> records;
    for (const Value& record : ManagerData::getCacheData("JJCRecordList").data["recordList"].items()) {
        records.push_back(readRecord(record));
        records.back().time += since;
        records.back().keyId = record["keyId"];
        records.back().won = record["win"].toInt() > 0;
        records.back().nick = record["nick"].toText();
        if (const Value& change = record["rank"])
            records.back().rank = std::abs(within<int64_t>(change, -INT32_MAX, INT32_MAX));
    }
    std::ranges::stable_sort(records, {}, &FightRecord::time);
    return records;
}

std::vector<FightRecord> readMines() {
    constexpr int Held = 1;
    std::vector<FightRecord> records;
    for (const Value& record : ManagerData::getCacheData("getTreasureDefendRecords").data["records"].items()) {
        records.push_back(readRecord(record));
        records.back().keyId = record["recordId"];
        records.back().won = record["result"] == Held;
        records.back().nick = record["lordName"].toText();
        records.back().oreId = record["oreId"].toInt();
    }
    return records;
}

} // namespace

void FightRecords::connect() {
    Request::onAnswer("JJCRecordList",
                      [](Request&) { session<ArenaRecords>().toldAt = ManagerTimer::getCurGameTIme(); });
    Request::onAnswer("JJCRecord", [](Request& count) {
        session<ArenaRecords>().hasNews = count.data["jjc"].toInt() > 0;
        if (hasNews()) NotificationData::notify(ArenaRecordEvent);
    });
    // The list that is known lacks the player's latest challenge.
    NotificationData::bindUpdate(Owner::program(), ArenaFoughtEvent,
                                 [] { ManagerData::getCacheData("JJCRecordList").data = {}; });
}

bool FightRecords::hasNews() {
    return session<ArenaRecords>().hasNews;
}

void FightRecords::asynArena(Listener<const std::vector<FightRecord>&> done) {
    auto show = [done = std::move(done)] {
        session<ArenaRecords>().hasNews = false;
        done(readArena());
    };
    bool known = bool(ManagerData::getCacheData("JJCRecordList").data["recordList"]);
    hasNews() || !known ? ManagerRequest::requestJJCRecordList(show) : show();
}

void FightRecords::asynMines(Listener<const std::vector<FightRecord>&> done) {
    ManagerRequest::requestGetTreasureDefendRecords([done = std::move(done)] { done(readMines()); });
}

void FightRecords::asynReplay(const FightRecord& record, BattleMode viewFor, Listener<const Fight&> done) {
    auto prepare = [battleId = record.battleId, viewFor, done = std::move(done)] {
        const Value& battle = ManagerData::getCacheData("battleData").data;
        done(FightGameBO::startManager(viewFor, battleId, Value::record({{"battleData", battle}})));
    };
    ManagerRequest::requestBattleData(prepare, record.keyId);
}
