#include "player/gangs/GangCombatBO.h"

#include "engine/services/Nth.h"
#include "gamedata/Percent.h"
#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "player/arena/RingInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/heroes/HeroRecord.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/RaidRequests.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

constexpr int GangBuffType = 1, RingBuffType = 2;

double readShare(const Value& share) {
    return std::min(amountOf(share), 1.0);
}

std::vector<Wave> readEnemies(const Value& enemies, int64_t combatId) {
    std::vector<Wave> waves = UserFightData::parseGangEnemyHeros(enemies);
    auto isEmpty = [](const Wave& wave) {
        return std::ranges::none_of(wave, [](const auto& fighter) { return fighter.has_value(); });
    };
    while (!waves.empty() && isEmpty(waves.back())) waves.pop_back();
    const GangCombat* combat = GangCombatDM::getCombatDataById(combatId);
    if (!combat || combat->combatType != GangCombat::TYPE_BOSS || combat->groups < 1) return waves;
    if (waves.size() < static_cast<size_t>(combat->groups)) return waves;
    Wave& last = nth(waves, combat->groups);
    for (int64_t slot : combat->boss)
        if (auto place = static_cast<size_t>(slot - 1); place < last.size() && last[place])
            last[place]->isBoss = true;
    return waves;
}

void readChapters(Request& answer) {
    auto& chapters = session<GangRaids>().chapters;
    chapters.clear();
    for (const Value& record : answer.data.items())
        chapters.push_back({.raidId = countOf(record["raidId"]),
                            .status = countOf(record["status"]),
                            .progress = readShare(record["progress"])});
}

void openChapter(Request& opening) {
    if (!opening.granted()) return;
    for (GangRaids::Chapter& chapter : session<GangRaids>().chapters) {
        if (opening.param["raidId"] != chapter.raidId) continue;
        int64_t& points = session<Gang>().gangAllActive;
        points = std::max<int64_t>(0, points - GangCombatBO::getOpenNeed(chapter));
        chapter.status = 1;
        chapter.progress = 0;
    }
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
    if (const Value& lord = answer.data["inBattleLord"]; !lord.fields().empty())
        siege.inBattleLord = readGangLord(lord);
}

void beginFight(Request& begin) {
    int& times = session<GangRaid>().times;
    times = std::max(0, times - 1);
    auto& game = begin.about<FightGame>();
    game.curGroupId = within<int>(begin.data["group"], 1, 3);
    game.groups = readEnemies(begin.data["enemyList"], begin.param["combatId"].toInt());
}

/// Who has drawn nothing yet today keeps the last advantage.
void readBuff(const Value& answer) {
    GangBuff& buff = session<GangBuff>();
    if (answer["buffer"].size() > 0) buff.bufferId = answer["buffer"][0][0].toInt();
    buff.free = countOf(answer["free"]);
    buff.refreshCount = countOf(answer["refreshCount"]);
}

void keepBuff(Request& answer) {
    if (answer.param["type"] == RingBuffType)
        session<Ring>().buffId = answer.data["buffer"][0][0].toInt(session<Ring>().buffId);
    if (answer.param["type"] == GangBuffType) readBuff(answer.data);
}

/// Free draws come first, and leave the count of paid ones alone.
void changeBuff(Request& answer) {
    if (answer.param["type"] != GangBuffType) return;
    bool free = session<GangBuff>().free > 0;
    readBuff(answer.data);
    int n = session<GangBuff>().refreshCount;
    if (n > 0 && !free) BagBO::addBag(BAG_KIND_INGOT, 0, -GangCombatDM::refreshBuffNeed(n));
}

GangCombatBO::Ranking::Row readRow(const Value& record) {
    return {.rankNum = record["rankNum"].toInt(),
            .lord = readGangLord(record),
            .gangName = record["gangName"].toText(),
            .damage = within<int64_t>(record["damage"], 0, INT64_MAX)};
}

void rankByDamage(std::vector<GangCombatBO::Ranking::Row>& rows) {
    using Row = GangCombatBO::Ranking::Row;
    std::ranges::stable_sort(rows, std::greater(), &Row::damage);
    double total = 0;
    for (const Row& row : rows) total += static_cast<double>(row.damage);
    int64_t place = 0;
    for (Row& row : rows) {
        row.rankNum = ++place;
        if (total > 0) row.damPer = percentOf(static_cast<double>(row.damage), total);
    }
}

/// Hands over the ranking that has just been answered.
Listener<> handRanking(const char* name, Listener<const GangCombatBO::Ranking&> done) {
    return [name, done = std::move(done)] {
        const Value& answer = ManagerData::getCacheData(name).data;
        GangCombatBO::Ranking ranking;
        for (const Value& record : answer["data"].items()) ranking.rows.push_back(readRow(record));
        rankByDamage(ranking.rows);
        if (const Value& first = answer["firstKill"]; !first.fields().empty()) {
            ranking.firstKill = readRow(first);
            ranking.killTime = within<int64_t>(first["killTime"], 0, INT64_MAX);
        }
        done(ranking);
    };
}

} // namespace

void GangCombatBO::connect() {
    Request::onAnswer("getRaidStatus", readChapters);
    Request::onAnswer("openGangRaid", openChapter);
    Request::onAnswer("getRaidData", readRaid);
    Request::onAnswer("getCombatData", readSiege);
    Request::onAnswer("beginGangCombat", beginFight);
    Request::onAnswer("getBuff", keepBuff);
    Request::onAnswer("getNewBuff", changeBuff);
}

void GangCombatBO::asynRaidStatus(Listener<> done) {
    ManagerRequest::requestGetRaidStatus(std::move(done));
}

int64_t GangCombatBO::getOpenNeed(const GangRaids::Chapter& chapter) {
    GangCombatDM::Section section = GangCombatDM::getSection(chapter.raidId);
    return chapter.status == 0 ? section.openNeed : section.refreshNeed;
}

void GangCombatBO::asynOpenRaid(const GangRaids::Chapter& chapter, Listener<> done) {
    ManagerRequest::requestOpenGangRaid(whenGranted(std::move(done)), chapter.raidId, chapter.status);
}

void GangCombatBO::asynRaidData(int chapter, Listener<> done, bool hasShade) {
    ManagerRequest::requestGetRaidData(std::move(done), chapter, hasShade);
}

double GangCombatBO::getCombatProgress(int64_t combatId) {
    const auto& progress = session<GangRaid>().progress;
    auto city = progress.find(combatId);
    return city == progress.end() ? 0 : city->second;
}

bool GangCombatBO::isOpen(const GangCombat& combat) {
    if (combat.combatType != GangCombat::TYPE_BOSS) return true;
    for (const GangCombat* city : GangCombatDM::getCombatsBySectionId(combat.sectionId))
        if (city->combatId < combat.combatId && city->combatType != GangCombat::TYPE_BOSS &&
            getCombatProgress(city->combatId) < 1)
            return false;
    return true;
}

void GangCombatBO::asynCombatData(int64_t combatId, Listener<> done) {
    ManagerRequest::requestGetCombatData(std::move(done), combatId);
}

void GangCombatBO::asynPrepare(int64_t combatId, Listener<Permission> done) {
    auto tell = [done = std::move(done)](Request& request) {
        done(within<Permission>(request.data["result"], Refused, Impossible));
    };
    ManagerRequest::requestPrepareGangCombat(tell, combatId);
}

void GangCombatBO::asynBegin(const Fight& game, Listener<> done) {
    ManagerRequest::requestBeginGangCombat(about(game, std::move(done)), game->combatId);
}

void GangCombatBO::asynNextGroup(int64_t combatId, int group, Listener<> done) {
    ManagerRequest::requestCombatHp(std::move(done), ManagerUI::addCombatErrorDialog, combatId, group);
}

void GangCombatBO::asynEnd(int64_t combatId, int group, bool won, const Lives& enemy, Listener<> done) {
    constexpr int Won = 1, Lost = 2;
    ManagerRequest::requestEndGangCombat(std::move(done), ManagerUI::addCombatErrorDialog, won ? Won : Lost,
                                         combatId, group, enemy);
}

void GangCombatBO::asynRefreshBuff() {
    ManagerRequest::requestRefreshGangCombatBuff({}, GangBuffType);
}

double GangCombatBO::getRefreshPrice() {
    const GangBuff& buff = session<GangBuff>();
    return buff.free > 0 ? 0 : GangCombatDM::refreshBuffNeed(buff.refreshCount + 1);
}

void GangCombatBO::asynRaidRank(int chapter, Listener<const Ranking&> done) {
    ManagerRequest::requestGetRaidRank(handRanking("getRaidRank", std::move(done)), chapter);
}

void GangCombatBO::asynCombatRank(const GangCombat& combat, Listener<const Ranking&> done) {
    ManagerRequest::requestGetCombatRank(handRanking("getCombatRank", std::move(done)), combat.combatId);
}

void GangCombatBO::asynCombatRankAll(const GangCombat& combat, Listener<const Ranking&> done) {
    ManagerRequest::requestGetCombatRankAll(handRanking("getCombatRankAll", std::move(done)), combat.combatId);
}

void GangCombatBO::asynCombatRankAllHero(int64_t combatId, int64_t lordId, Listener<const Wave&> done) {
    auto hand = [done = std::move(done)] {
        Wave lineup;
        for (const Value& record : ManagerData::getCacheData("getCombatRankAllHero").data["heroList"].items()) {
            HeroTable hero = HeroRecord::parseHeroTable(record);
            if (hero.heroId > 0 && hero.position > 0) nth(lineup, hero.position) = makeFighter(hero);
        }
        done(lineup);
    };
    ManagerRequest::requestGetCombatRankAllHero(hand, combatId, lordId);
}
