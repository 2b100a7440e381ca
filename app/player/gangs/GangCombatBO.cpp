#include "player/gangs/GangCombatBO.h"

#include "gamedata/Lord.h"
#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "player/campaign/FightGameBO.h"
#include "player/campaign/UserFightData.h"
#include "protocol/ManagerData.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

constexpr int GangBuffType = 1;

double readShare(const Value& share) {
    return std::min(amountOf(share), 1.0);
}

std::vector<Wave> readEnemies(const Value& enemies, int64_t combatId) {
    std::vector<Wave> waves = UserFightData::parseGangEnemyHeros(enemies);
    const GangCombat* combat = GangCombatDM::getCombatDataById(combatId);
    if (!combat || combat->combatType != GangCombat::Boss || combat->groups < 1) return waves;
    Wave& last = waves[static_cast<size_t>(combat->groups - 1)];
    for (int64_t slot : combat->boss)
        if (auto place = static_cast<size_t>(slot - 1); place < last.size() && last[place])
            last[place]->isBoss = true;
    return waves;
}

void readRaid(Request& answer) {
    GangRaid& raid = session<GangRaid>() = {.raidId = countOf(answer.param["raidId"]),
                                            .times = countOf(answer.data["times"]),
                                            .hasAward = answer.data["result"] == 1,
                                            .awardTime = countOf(answer.data["awardTime"])};
    for (const Value& city : answer.data["combats"].items())
        raid.progress[city["combatId"].toInt()] = readShare(city["progress"]);
}

void readSiege(Request& answer) {
    GangSiege& siege = session<GangSiege>() = {
        .process = readShare(answer.data["process"]),
        .group = within<int>(answer.data["group"], 1, 3),
        .state = countOf(answer.data["state"]),
        .groups = readEnemies(answer.data["enemyList"], answer.param["combatId"].toInt())};
    if (const Value& lord = answer.data["inBattleLord"]; lord.isRecord())
        siege.inBattleLord = readGangLord(lord);
}

void beginFight(Request& begin) {
    int& times = session<GangRaid>().times;
    times = std::max(0, times - 1);
    FightGame& game = session<FightGame>();
    game.curGroupId = within<int>(begin.data["group"], 1, 3);
    game.groups = readEnemies(begin.data["enemyList"], begin.param["combatId"].toInt());
}

void readBuff(const Value& answer) {
    session<GangBuff>() = {.bufferId = answer["buffer"][0][0].toInt(),
                           .free = countOf(answer["free"]),
                           .refreshCount = countOf(answer["refreshCount"])};
}

void keepBuff(Request& answer) {
    if (answer.param["type"] == GangBuffType && answer.data["buffer"].size() > 0) readBuff(answer.data);
}

/// Free draws leave the count of paid ones alone.
void changeBuff(Request& answer) {
    if (answer.param["type"] != GangBuffType) return;
    int paid = session<GangBuff>().refreshCount;
    readBuff(answer.data);
    int n = session<GangBuff>().refreshCount;
    if (n > paid) BagBO::addBag(BAG_KIND_INGOT, 0, -GangCombatDM::refreshBuffNeed(n));
}

Award readThing(const Value& record) {
    return {static_cast<BagKind>(within<int>(record["type"], BAG_KIND_NONE, BAG_KIND_VIGOR)),
            record["item"].toInt(), amountOf(record["count"])};
}

void readLoot(Request& answer) {
    GangLoot& loot = session<GangLoot>() = {
        .raidId = countOf(answer.param["raidId"]),
        .official = within<int>(answer.data["gangOfficial"], OFFICIAL_NONE, OFFICIAL_MASTER)};
    for (const Value& record : answer.data["data"].items()) {
        loot.items.push_back({.award = readThing(record)});
        for (const Value& lord : record["applyRank"].items())
            loot.items.back().applyRank.push_back(readGangLord(lord));
    }
}

GangLoot::Item* findLoot(const Value& thing) {
    for (GangLoot::Item& item : session<GangLoot>().items)
        if (thing["type"] == item.award.kind && thing["item"] == item.award.id) return &item;
    return nullptr;
}

void strike(GangLoot::Item& item, int64_t lordId) {
    std::erase_if(item.applyRank, [lordId](const GangLord& lord) { return lord.lordId == lordId; });
}

void changeApplication(Request& application) {
    const Lord& lord = session<Lord>();
    for (GangLoot::Item& item : session<GangLoot>().items) strike(item, lord.lordId);
    GangLoot::Item* item = findLoot(application.param);
    if (item && application.param["state"] == 1)
        item->applyRank.push_back({lord.lordId, lord.nick, lord.portrait, lord.level});
}

void allot(Request& request) {
    GangLoot::Item* item = findLoot(request.param);
    if (request.data["result"] != 1 || !item) return;
    item->award.count = std::max(0.0, item->award.count - 1);
    strike(*item, request.param["lordId"].toInt());
}

GangCombatBO::Ranking::Row readRow(const Value& record) {
    return {.rankNum = record["rankNum"].toInt(),
            .lord = readGangLord(record),
            .gangName = record["gangName"].toText(),
            .damage = within<int64_t>(record["damage"], 0, INT64_MAX),
            .damPer = within<int>(record["damPer"], 0, 100)};
}

/// Hands over the ranking that has just been answered.
Listener<> handRanking(const char* name, Listener<const GangCombatBO::Ranking&> done) {
    return [name, done = std::move(done)] {
        const Value& answer = ManagerData::getCacheData(name).data;
        GangCombatBO::Ranking ranking;
        for (const Value& record : answer["data"].items()) ranking.rows.push_back(readRow(record));
        if (const Value& first = answer["firstKill"]; first.isRecord()) {
            ranking.firstKill = readRow(first);
            ranking.killTime = countOf(first["killTime"]);
        }
        done(ranking);
    };
}

Listener<Request&> heard(Listener<> done) {
    return [done = std::move(done)](Request&) { done(); };
}

void sayLost(int64_t) {
    ManagerUI::addCombatErrorDialog();
}

} // namespace

void GangCombatBO::connect() {
    Request::onAnswer("getRaidData", readRaid);
    Request::onAnswer("getCombatData", readSiege);
    Request::onAnswer("beginGangCombat", beginFight);
    Request::onAnswer("getBuff", keepBuff);
    Request::onAnswer("getNewBuff", changeBuff);
    Request::onAnswer("getRewardApply", readLoot);
    Request::onAnswer("rewardApply", changeApplication);
    Request::onAnswer("masterAllotReward", allot);
}

double GangCombatBO::getCombatProgress(int64_t combatId) {
    const auto& progress = session<GangRaid>().progress;
    auto city = progress.find(combatId);
    return city == progress.end() ? 0 : city->second;
}

bool GangCombatBO::isOpen(const GangCombat& combat) {
    if (combat.combatType != GangCombat::Boss) return true;
    for (const GangCombat* city : GangCombatDM::getCombatsBySectionId(combat.sectionId))
        if (city->combatId < combat.combatId && city->combatType != GangCombat::Boss &&
            getCombatProgress(city->combatId) < 1)
            return false;
    return true;
}

void GangCombatBO::asynBegin(int64_t combatId, Listener<> done) {
    ManagerRequest::requestBeginGangCombat(std::move(done), combatId);
}

void GangCombatBO::asynNextGroup(int64_t combatId, int group, Listener<> done) {
    ManagerRequest::requestCombatHp(std::move(done), sayLost, combatId, group);
}

void GangCombatBO::asynEnd(int64_t combatId, int group, bool won, const ManagerRequest::Lives& enemy,
                           Listener<> done) {
    constexpr int Won = 1, Lost = 2;
    ManagerRequest::requestEndGangCombat(std::move(done), sayLost, won ? Won : Lost, combatId, group, enemy);
}

void GangCombatBO::asynRefreshBuff(Listener<> done) {
    ManagerRequest::requestRefreshGangCombatBuff(heard(std::move(done)), GangBuffType);
}

double GangCombatBO::getRefreshPrice() {
    const GangBuff& buff = session<GangBuff>();
    return buff.free > 0 ? 0 : GangCombatDM::refreshBuffNeed(buff.refreshCount + 1);
}

void GangCombatBO::asynRaidRank(int chapter, Listener<const Ranking&> done) {
    ManagerRequest::requestGetRaidRank(handRanking("getRaidRank", std::move(done)), chapter);
}

void GangCombatBO::asynCombatRank(const GangCombat& combat, Listener<const Ranking&> done) {
    ManagerRequest::requestGetCombatRank(handRanking("getCombatRank", std::move(done)), combat.combatId,
                                         combat.combatName);
}

void GangCombatBO::asynCombatRankAll(const GangCombat& combat, Listener<const Ranking&> done) {
    ManagerRequest::requestGetCombatRankAll(handRanking("getCombatRankAll", std::move(done)), combat.combatId);
}

void GangCombatBO::asynRewardApply(int chapter, Listener<> done) {
    ManagerRequest::requestGetRewardApply(std::move(done), chapter);
}

GangCombatBO::Application GangCombatBO::getMyApply(const GangLoot::Item& item) {
    Application mine{.num = static_cast<int>(item.applyRank.size())};
    for (size_t place = 0; place < item.applyRank.size(); ++place)
        if (item.applyRank[place].lordId == session<Lord>().lordId) mine.rank = static_cast<int>(place) + 1;
    return mine;
}

const GangLoot::Item* GangCombatBO::getMyApplyProp() {
    for (const GangLoot::Item& item : session<GangLoot>().items)
        if (getMyApply(item).rank > 0) return &item;
    return nullptr;
}

void GangCombatBO::asynApply(const Award& item, Listener<> done) {
    const GangLoot::Item* old = getMyApplyProp();
    ManagerRequest::requestGangRewardApply(heard(std::move(done)), session<GangLoot>().raidId, item.kind,
                                           item.id, 1, old ? old->award.kind : 0, old ? old->award.id : 0);
}

void GangCombatBO::asynWithdraw(const Award& item, Listener<> done) {
    ManagerRequest::requestGangRewardApply(heard(std::move(done)), session<GangLoot>().raidId, item.kind,
                                           item.id, 0, 0, 0);
}

void GangCombatBO::asynAllot(const Award& item, int64_t lordId, Listener<> done) {
    auto whenDone = [done = std::move(done)](Request& request) {
        if (request.data["result"] == 1) done();
    };
    ManagerRequest::requestMasterAllotReward(whenDone, item.kind, item.id, lordId);
}
