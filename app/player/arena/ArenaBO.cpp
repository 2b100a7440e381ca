#include "player/arena/ArenaBO.h"

#include "gamedata/Within.h"
#include "gamedata/arena/ArenaDM.h"
#include "gamedata/battle/Formation.h"
#include "player/BagBO.h"
#include "player/UserBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/LineupRelay.h"
#include "player/battle/UserFightData.h"
#include "player/heroes/HeroRecord.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/requests/ArenaRequests.h"
#include "protocol/requests/ManagerRequest.h"
#include "shell/Doors.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// Whose defence was looked at last.
struct Defence {
    Wave heroes;
    std::optional<SkillOrder> skillOrder;
};

/// A 0 leaves whoever stands there.
void restoreDefence(const Value& heroIds) {
    for (size_t slot = 0; slot < SLOTS; ++slot) {
        int64_t id = heroIds[slot].toInt();
        if (id > 0)
            UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_ARENA_DEF, static_cast<int>(slot) + 1,
                                          UserData::hasHero(id) ? id : 0);
    }
}

void restoreSkillOrder(const Value& tactic) {
    auto& order = session<Formations>()[HERO_FIGHT_FOR_ARENA_DEF].skillOrder;
    for (size_t lane = 0; lane < order.size(); ++lane) {
        if (tactic.size() < order.size()) {
            UserData::updateDefaultSkillOrder(HERO_FIGHT_FOR_ARENA_DEF, static_cast<int>(lane) + 1);
            continue;
        }
        for (size_t place = 0; place < order[lane].size(); ++place) {
            int64_t id = tactic[lane][place].toInt();
            order[lane][place] = UserData::hasHero(id) ? id : 0;
        }
    }
}

void readStanding(Request& answer) {
    session<Lord>().arenaCoin = amountOf(answer.data["jjcCoin"]);
    // What the player is arranging is told to the server when he leaves.
    if (LineupRelay::purpose() != HERO_FIGHT_FOR_ARENA_DEF) {
        restoreDefence(answer.data["jjcHero"]);
        restoreSkillOrder(answer.data["tactic"]);
    }
    Arena& arena = session<Arena>();
    arena.rank = countOf(answer.data["rank"]);
    arena.bestRank = countOf(answer.data["bestRank"]);
}

void readRivals(Request& answer) {
    std::vector<ArenaRival> rivals;
    for (const Value& record : answer.data["rival"].items())
        rivals.push_back({.lordId = record["lordId"].toInt(),
                          .mold = record["mold"],
                          .rank = countOf(record["rank"]),
                          .nick = record["nick"].toText(),
                          .icon = record["icon"].toInt(),
                          .level = within<int>(record["level"], 1, INT32_MAX),
                          .fighting = record["fighting"].toInt(),
                          .wintimes = record["wintimes"].toInt(),
                          .partyName = record["partyName"].toText()});
    std::stable_sort(rivals.begin(), rivals.end(),
                     [](const ArenaRival& a, const ArenaRival& b) { return a.rank < b.rank; });
    bool isRanking = answer.param["type"] == ArenaBO::ARENA_RIVAL_TYPE_RANK;
    (isRanking ? session<Arena>().ranking : session<Arena>().rivals) = std::move(rivals);
    if (!isRanking) ++session<Arena>().draws;
}

void readDefence(Request& answer) {
    Defence& defence = session<Defence>() = {};
    for (const Value& record : answer.data["rival"].items()) {
        HeroTable hero = HeroRecord::parseHeroTable(record);
        if (hero.heroId == 0 || hero.position == 0) continue;
        auto slot = static_cast<size_t>(hero.position - 1);
        defence.heroes[slot] = makeFighter(std::move(hero));
    }
    defence.skillOrder = UserFightData::readSkillOrder(answer.data["tactic"]);
}

void beginChallenge(Request& begin) {
    UserBO::reduceVigor(ArenaDM::ARENA_FIGHT_TAKE_VIGOR);
    auto& game = begin.about<FightGame>();
    game.uuid = begin.data["uuid"];
    game.seed = FightGameBO::readSeed(begin.data);
    // Nobody stays without a defence.
    Formations& formations = session<Formations>();
    if (!UserData::hasMember(HERO_FIGHT_FOR_ARENA_DEF))
        formations[HERO_FIGHT_FOR_ARENA_DEF] = formations[HERO_FIGHT_FOR_ARENA_ATK];
    UserInfo::report("battleArena", {});
}

void endChallenge(Request& end) {
    bool won = end.param["star"].toInt() > 0;
    Arena& arena = session<Arena>();
    arena.oldRank = countOf(end.data["oldRank"]);
    if (const Value& rank = end.data["rank"]) arena.rank = countOf(rank);
    arena.bestRankIngot = amountOf(end.data["ingot"]);
    if (arena.bestRankIngot > 0) {
        arena.bestRank = arena.rank;
        BagBO::addBag(BAG_KIND_INGOT, 0, arena.bestRankIngot);
    }
    FightGameBO::bookDrops(end.about<FightGame>(), parseServerOrDBBagData(end.data["awardList"]));
    GetDayActive::add(TYPE_FIGHT_ARENA);
    NotificationData::notify(ArenaFoughtEvent, Value::record({{"won", won}}));
}

} // namespace

void ArenaBO::connect() {
    Request::onAnswer("getJJC", readStanding);
    Request::onAnswer("getJJCRival", readRivals);
    Request::onAnswer("getRivalHeros", readDefence);
    Request::onAnswer("beginJJC", beginChallenge);
    Request::onAnswer("endJJC", endChallenge);
}

void ArenaBO::asynGetJJCInfo(Listener<> done) {
    ManagerRequest::send(done, {{"getJJC"}, {"getJJCRival", {ARENA_RIVAL_TYPE_RANDOM}}});
}

void ArenaBO::renewStanding() {
    ManagerRequest::send(
        {}, {{"getJJC"}}, [](int64_t) {}, false);
}

void ArenaBO::asynGetAreanRival(ArenaRivalType type, Listener<> done) {
    ManagerRequest::send(done, {{"getJJCRival", {type}}});
}

void ArenaBO::asynRivalHeros(int64_t lordId, const Value& mold, Listener<> done) {
    ManagerRequest::requestGetRivalHeros(std::move(done), lordId, mold);
}

const Wave& ArenaBO::getRivalHeros() {
    return session<Defence>().heroes;
}

SkillOrder ArenaBO::getRivalSkillOrder() {
    return session<Defence>().skillOrder.value_or(UserFightData::getEnemySkillOrder(getRivalHeros()));
}

void ArenaBO::asynBeginJJC(const Fight& game, Listener<> done, Listener<> refused) {
    auto tell = [refused = std::move(refused)](int64_t code) {
        constexpr int64_t RankChanged = 293;
        Doors::open("Toast", errorText(code));
        if (code == RankChanged) asynGetAreanRival(ARENA_RIVAL_TYPE_RANDOM, refused);
    };
    ManagerRequest::requestBeginJJC(about(game, std::move(done)), tell, game->combatId,
                                    game->fightParam["arenaMold"], game->fightParam["arenaRank"].toInt());
}

void ArenaBO::asynEndJJC(const Fight& game, int star, Listener<> done) {
    Wave enemies = game->groups.empty() ? Wave() : game->groups.front();
    Value replay = HeroRecord::getUploadData(HERO_FIGHT_FOR_ARENA_ATK, heroesOf(enemies),
                                             game->enemyStrategy.value_or(SkillOrder()));
    ManagerRequest::requestEndJJC(about(game, std::move(done)), ManagerUI::addCombatErrorDialog, game->combatId,
                                  game->fightParam["arenaMold"], star, replay, game->uuid);
}
