#include "protocol/OwnAnswers.h"

#include "protocol/ManagerData.h"
#include "shell/NotificationData.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameConfig.h"
#include "tables/Texts.h"

#include <algorithm>
#include <cmath>

namespace {

/// The only gang boss that can be called and fought; the others stay closed.
constexpr int64_t OpenBoss = 201;
constexpr int BossNotOpen = 3;

enum GroundHero { Own = 1, Hired = 2 };

void keepLogin(Request& login) {
    gameConfig().token = login.data["token"];
    gameConfig().keyId = login.data["keyId"];
}

void openSession(Request& begin) {
    gameConfig().session = begin.data["sd"].toText();
}

void reportNewRole(Request&) {
    if (gameConfig().environment == "pps_client") GameService::createRole(gameConfig().areaId);
}

void showSeer(Request& seek) {
    Value& seer = ManagerData::getCacheData("gemNpcInfo").data;
    for (const char* field : {"curNpcId", "leftCnt"}) seer.set(field, seek.data[field]);
}

void tellArenaRecords(Request& count) {
    NotificationData::notify(ArenaRecordEvent, Value::record({{"has", count.data["jjc"].toInt() > 0}}));
}

Value sorted(const Value& list, bool (*before)(const Value& a, const Value& b)) {
    Value::List items = list.items();
    std::stable_sort(items.begin(), items.end(), before);
    return Value::list(std::move(items));
}

void sortArenaRecords(Request& records) {
    auto newer = [](const Value& a, const Value& b) { return a["time"].toInt() < b["time"].toInt(); };
    records.data.set("recordList", sorted(records.data["recordList"], newer));
}

/// A hired hero comes as its negative id.
void tellHiredHeroes(Request& lineup) {
    for (Value hero : lineup.data["heros"].items()) {
        int64_t id = hero["heroId"].toInt();
        hero.set("type", id > 0 ? Own : Hired);
        if (id < 0) hero.set("heroId", -std::max(id, -INT64_MAX));
    }
}

void closeBosses(Request& bosses) {
    for (Value boss : bosses.data["data"].items())
        if (boss["bossId"] != OpenBoss) boss.set("status", BossNotOpen);
}

void rankByDamage(Request& ranking) {
    auto more = [](const Value& a, const Value& b) { return a["damage"].toReal() > b["damage"].toReal(); };
    Value ranks = sorted(ranking.data["data"], more);
    int64_t place = 0;
    for (Value rank : ranks.items()) rank.set("rankNum", ++place);
    ranking.data.set("data", ranks);
}

/// Each lord's share of the damage in percent, and the battle's name for the heading.
void rankWithShares(Request& ranking, const std::string& battle) {
    rankByDamage(ranking);
    double total = 0;
    for (const Value& rank : ranking.data["data"].items()) total += rank["damage"].toReal();
    for (Value rank : ranking.data["data"].items()) {
        rank.set("battleName", battle);
        rank.set("damPer", total > 0 ? std::floor(rank["damage"].toReal() * 100 / total) : 0);
    }
}

void rankStage(Request& ranking) {
    rankWithShares(ranking, ranking.param["combatName"].toText());
}

void rankRaid(Request& ranking) {
    rankWithShares(ranking, fill(text("GangText", 135), {ranking.param["raidId"]}));
}

} // namespace

AnswerRules ownAnswers() {
    return {
        {"doLogin", keepLogin},
        {"doRegister", keepLogin},
        {"beginGame", openSession},
        {"createRole", reportNewRole},
        {"gemNpcSeek", showSeer},
        {"JJCRecord", tellArenaRecords},
        {"JJCRecordList", sortArenaRecords},
        {"getGroundHeros", tellHiredHeroes},
        {"getCaptureBoss", closeBosses},
        {"getCombatRank", rankStage},
        {"getCombatRankAll", rankByDamage},
        {"getRaidRank", rankRaid},
    };
}
