#include "player/gangs/PartyBossBO.h"

#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "gamedata/Within.h"
#include "gamedata/battle/Formation.h"
#include "gamedata/heroes/HeroDM.h"
#include "player/BagBO.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/heroes/HeroRecord.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/BossRequests.h"
#include "protocol/requests/ManagerRequest.h"
#include "shell/Countdown.h"
#include "shell/Doors.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr int64_t BOSS_BATTLE_CD = 60; ///< seconds after each fight
constexpr size_t BossSlot = 1;

struct Bosses {
    std::vector<PartyBoss> all;
    int callBoss = 0;
    Countdown remainTime, bossDisapper, battleCD;
    std::vector<Formation::Slot> fought; ///< who can't fight again for now
    std::vector<BossPrize> prizes;
    int64_t prizeBossId = 0;
    PartyBossBO::Damage damage; ///< of the last fight
};

PartyBoss* find(int64_t bossId) {
    for (PartyBoss& boss : session<Bosses>().all)
        if (boss.bossId == bossId) return &boss;
    return nullptr;
}

void tellChanged() {
    NotificationData::notify(PartyBossEvent);
}

void awaitLeaving(int64_t seconds) {
    Bosses& bosses = session<Bosses>();
    if (seconds <= 0) return bosses.bossDisapper.start(0);
    bosses.bossDisapper.start(seconds, [] {
        for (PartyBoss& boss : session<Bosses>().all)
            if (boss.status == PartyBoss::Called) boss.status = PartyBoss::Asleep;
        tellChanged();
    });
}

void readBosses(Request& answer) {
    Bosses& bosses = session<Bosses>();
    bosses.all.clear();
    for (const Value& record : answer.data["data"].items()) {
        int64_t bossId = record["bossId"].toInt();
        int status = within<int>(record["status"], PartyBoss::Asleep, PartyBoss::Locked);
        auto totalHp = within<int64_t>(record["totalHp"], 0, INT64_MAX);
        bosses.all.push_back({.bossId = bossId,
                              .status = bossId == PartyBossBO::OpenBoss ? status : PartyBoss::Locked,
                              .hp = totalHp - within<int64_t>(record["hp"], 0, totalHp),
                              .totalHp = totalHp,
                              .lordId = record["lordId"].toInt(),
                              .count = countOf(record["count"])});
    }
    std::stable_sort(bosses.all.begin(), bosses.all.end(),
                     [](const PartyBoss& a, const PartyBoss& b) { return a.bossId < b.bossId; });
    PartyBossBO::setCallBoss(answer.data["callBoss"]);
    bosses.remainTime.start(answer.data["remainTime"].toInt());
    bosses.battleCD.start(answer.data["battleCD"].toInt());
    awaitLeaving(answer.data["bossDisapper"].toInt());
    tellChanged();
}

void callBoss(Request& call) {
    // Another officer was faster, perhaps.
    if (!call.granted()) return call.askAnew();
    int64_t bossId = call.param["bossId"].toInt();
    TKGame::onEvnt("BossCall", Value::record({{"bossId", bossId}}));
    if (PartyBoss* boss = find(bossId)) {
        boss->status = PartyBoss::Called;
        boss->hp = boss->totalHp;
    }
    session<Bosses>().callBoss = 0;
    session<Bosses>().remainTime.start(0);
    const GangDM::Monster* kind = GangDM::getCaptureById(bossId);
    awaitLeaving(kind ? kind->disappear : 0);
    tellChanged();
}

void readFought(Request& answer) {
    auto& fought = session<Bosses>().fought;
    fought.clear();
    // A hired hero comes as its negative id.
    for (const Value& heroId : answer.data["data"].items())
        if (int64_t id = std::max(heroId.toInt(), -INT64_MAX)) fought.push_back({std::abs(id), id < 0});
}

/// Others may have fought since the bosses were asked for, or have slain him.
void beginFight(Request& begin) {
    if (!begin.granted()) return begin.askAnew();
    PartyBoss* boss = find(begin.param["bossId"].toInt());
    if (!boss || !begin.data["bossHp"].isNumber()) return;
    boss->hp = within<int64_t>(begin.data["bossHp"], 0, boss->totalHp);
    auto& game = begin.about<FightGame>();
    if (!game.groups.empty() && game.groups[0][BossSlot]) game.groups[0][BossSlot]->hero.heroHp = boss->hp;
}

void endFight(Request& end) {
    Bosses& bosses = session<Bosses>();
    bosses.damage = {};
    if (PartyBoss* boss = find(end.param["bossId"].toInt())) {
        int64_t left = within<int64_t>(end.param["bossHp"], 0, boss->totalHp);
        bosses.damage.damage = std::max<int64_t>(0, boss->hp - left); // it may have healed
        if (boss->totalHp > 0)
            bosses.damage.percent =
                static_cast<double>(bosses.damage.damage) / static_cast<double>(boss->totalHp);
        boss->hp = left;
        boss->lordId = 0;
        if (left == 0) {
            boss->status = PartyBoss::Asleep;
            bosses.bossDisapper.start(0);
            TKGame::onEvnt("BossDead", Value::record({{"bossId", boss->bossId}}));
        }
    }
    bosses.battleCD.start(BOSS_BATTLE_CD);
    FightGameBO::bookDrops(end.about<FightGame>(), parseServerOrDBBagData(end.data["awardList"]));
    tellChanged();
}

void useReset(Request& reset) {
    if (PartyBoss* boss = find(reset.param["bossId"].toInt())) ++boss->count;
    tellChanged();
}

/// Those who have them before their eyes keep them when nothing more is to be had.
void readPrizes(Request& answer) {
    if (!answer.granted()) return;
    Bosses& bosses = session<Bosses>();
    bosses.prizeBossId = answer.data["bossId"].toInt();
    bosses.prizes.clear();
    for (const Value& record : answer.data["data"].items())
        bosses.prizes.push_back(
            {static_cast<int>(bosses.prizes.size()) + 1,
             {static_cast<BagKind>(within<int>(record["type"], BAG_KIND_NONE, BAG_KIND_VIGOR)),
              record["id"].toInt(), amountOf(record["count"])},
             record["lordId"].toInt(),
             record["nick"].toText()});
}

void takePrize(Request& choice) {
    BagBO::show(BagBO::grant(parseServerOrDBBagData(choice.data["awardList"])));
    // Others have taken theirs meanwhile.
    choice.askAnew();
}

std::vector<PartyBossBO::Rank> readRanking(const Value& answer) {
    std::vector<PartyBossBO::Rank> ranking;
    for (const Value& row : answer["data"].items()) {
        bool gang = bool(row["partyName"]);
        ranking.push_back({.rank = row["rank"].toInt(),
                           .name = row[gang ? "partyName" : "nick"].toText(),
                           .level = within<int>(row[gang ? "partyLevel" : "level"], 1, INT32_MAX),
                           .seconds = within<int64_t>(row["speed"], 0, INT64_MAX),
                           .passDate = row["passDate"].toText(),
                           .icon = row["icon"].toInt(),
                           .hurt = row["hurt"].toInt()});
    }
    for (const Value& lineup : answer["heros"].items())
        for (PartyBossBO::Rank& rank : ranking) {
            if (lineup["rank"] != rank.rank) continue;
            rank.heroList.clear();
            for (const Value& hero : lineup["heroList"].items())
                rank.heroList.push_back(HeroRecord::parseHeroTable(hero));
        }
    return ranking;
}

} // namespace

void PartyBossBO::connect() {
    Request::onAnswer("getCaptureBoss", readBosses);
    Request::onAnswer("callCaptureBoss", callBoss);
    Request::onAnswer("getCaptureHeroList", readFought);
    Request::onAnswer("beginCaptureBoss", beginFight);
    Request::onAnswer("endCaptureBoss", endFight);
    Request::onAnswer("resetCaptureBossCount", useReset);
    Request::onAnswer("getCaptureBossAwardList", readPrizes);
    Request::onAnswer("getCaptureBossAward", takePrize);
    for (const char* request : {"callCaptureBoss", "beginCaptureBoss", "resetCaptureBossCount"})
        Request::onRefusal(request, {{"getCaptureBoss"}});
    Request::onRefusal("getCaptureBoss", {{"getPartyList", {0}}});
    Request::onRefusal("getCaptureBossAward", {{"getCaptureBossAwardList"}});
}

void PartyBossBO::getCaptureBoss(Listener<> done, bool mask) {
    ManagerRequest::requestGetCaptureBoss(std::move(done), mask);
}

const std::vector<PartyBoss>& PartyBossBO::getBosses() {
    return session<Bosses>().all;
}

const PartyBoss* PartyBossBO::getBossDataById(int64_t bossId) {
    return find(bossId);
}

const PartyBoss* PartyBossBO::getFightBoss() {
    for (const PartyBoss& boss : getBosses())
        if (boss.status == PartyBoss::Called) return &boss;
    return nullptr;
}

int PartyBossBO::getCallBoss() {
    return session<Bosses>().callBoss;
}

void PartyBossBO::setCallBoss(const Value& progress) {
    session<Bosses>().callBoss = countOf(progress);
}

int64_t PartyBossBO::getRemainTime() {
    return session<Bosses>().remainTime.left();
}

int64_t PartyBossBO::getBossDisapper() {
    return session<Bosses>().bossDisapper.left();
}

int64_t PartyBossBO::getBattleCD() {
    return session<Bosses>().battleCD.left();
}

void PartyBossBO::callCaptureBoss(int64_t bossId, Listener<> done) {
    ManagerRequest::requestCallCaptureBoss(std::move(done), bossId);
}

void PartyBossBO::getCaptureHeroList(int64_t bossId, Listener<> done) {
    auto tireHired = [done = std::move(done)] {
        const HeroTable* hired = HeroDM::getEmployHero(PARTY_BOSS_EMPLOY);
        if (hired && heroHasFightBoss(hired->heroId, true)) HeroDM::updateEmployHeroHp(PARTY_BOSS_EMPLOY, 0);
        done();
    };
    ManagerRequest::requestGetCaptureHeroList(tireHired, bossId, PARTY_BOSS_EMPLOY);
}

bool PartyBossBO::heroHasFightBoss(int64_t heroId, bool hired) {
    const auto& fought = session<Bosses>().fought;
    return std::any_of(fought.begin(), fought.end(), [=](const Formation::Slot& fighter) {
        return fighter.heroId == heroId && fighter.hired == hired;
    });
}

void PartyBossBO::asynBeginBoss(const Fight& game, Listener<> done, Listener<> refused) {
    auto tellWhether = [done = std::move(done), refused = std::move(refused)] {
        if (ManagerData::getCacheData("beginCaptureBoss").granted()) return done();
        Doors::open("Toast", text("GangText", 209));
        refused();
    };
    ManagerRequest::requestBeginCaptureBoss(about(game, tellWhether), game->combatId,
                                            UserFightData::lineupIds(HERO_FIGHT_FOR_PARTY_BOSS));
}

void PartyBossBO::asynEndBoss(const Fight& game, int64_t bossHp, int star, Listener<const Damage&> done) {
    ManagerRequest::requestEndCaptureBoss(
        about(game, [done = std::move(done)] { done(session<Bosses>().damage); }),
        ManagerUI::addCombatErrorDialog, game->combatId, bossHp, star,
        UserFightData::lineupIds(HERO_FIGHT_FOR_PARTY_BOSS));
}

int PartyBossBO::getResetsLeft(const PartyBoss& boss) {
    return std::max(0, VipDM::privilege("captureCount") - boss.count);
}

void PartyBossBO::resetCaptureBoss(int64_t bossId, Listener<> done) {
    ManagerRequest::requestResetCaptureBossCount(std::move(done), bossId);
}

void PartyBossBO::getRank(int64_t bossId, RankType type, Listener<const std::vector<Rank>&> done) {
    auto hand = [done = std::move(done)](const char* name) {
        return [done, name] { done(readRanking(ManagerData::getCacheData(name).data)); };
    };
    switch (type) {
    case BOSS_RANK_TYPE_SPEED:
        return ManagerRequest::requestGetPartySpeedRank(hand("getPartySpeedRank"), bossId);
    case BOSS_RANK_TYPE_PARTY: return ManagerRequest::requestGetPartyBossRank(hand("getPartyBossRank"), bossId);
    case BOSS_RANK_TYPE_SERVER:
        return ManagerRequest::requestGetServerBossRank(hand("getServerBossRank"), bossId);
    }
}

void PartyBossBO::getCaptureBossAwardList(Listener<> done, Listener<> noBox) {
    auto tellWhether = [done = std::move(done), noBox = std::move(noBox)] {
        ManagerData::getCacheData("getCaptureBossAwardList").granted() ? done() : noBox();
    };
    ManagerRequest::requestGetCaptureBossAwardList(tellWhether);
}

const std::vector<BossPrize>& PartyBossBO::getPrizes() {
    return session<Bosses>().prizes;
}

bool PartyBossBO::hasGetBossAward() {
    const auto& prizes = getPrizes();
    return std::any_of(prizes.begin(), prizes.end(),
                       [](const BossPrize& prize) { return prize.lordId == session<Lord>().lordId; });
}

void PartyBossBO::getCaptureBossAward(int index, Listener<> done) {
    ManagerRequest::requestGetCaptureBossAward(std::move(done), session<Bosses>().prizeBossId, index);
}
