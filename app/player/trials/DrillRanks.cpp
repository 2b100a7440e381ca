#include "player/trials/DrillRanks.h"

#include "engine/services/Nth.h"
#include "gamedata/Within.h"
#include "player/heroes/HeroRecord.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/TrialRequests.h"

#include <algorithm>

namespace {

std::vector<DrillRanks::Rank> readRanks(const Value& rows) {
    std::vector<DrillRanks::Rank> ranks;
    for (const Value& row : rows.items())
        ranks.push_back({.rank = within(row["rank"], 1, INT32_MAX),
                         .score = row["score"].toInt(),
                         .lordId = row["lordId"].toInt(),
                         .portrait = row["icon"].toInt(),
                         .level = countOf(row["level"]),
                         .nick = row["nick"].toText(),
                         .partyName = row["partyName"].toText()});
    return ranks;
}

DrillRanks::Lineup readLineup(const Value& answer) {
    constexpr int Reset = 2;
    DrillRanks::Lineup lineup{.reset = answer["result"] == Reset, .fighting = amountOf(answer["fighting"])};
    for (const Value& record : answer["heros"].items()) {
        // A hired hero comes as its negative id.
        int64_t id = std::max(record["heroId"].toInt(), -INT64_MAX);
        HeroTable hero = HeroRecord::parseHeroTable(record.copy().set("heroId", std::abs(id)));
        if (hero.heroId == 0 || hero.position == 0) continue;
        hero.isEmploy = id < 0;
        nth(lineup.heroes, hero.position) = makeFighter(hero);
    }
    return lineup;
}

} // namespace

void DrillRanks::asynGetGroundRank(int64_t groundId, Listener<const std::vector<Rank>&> done) {
    ManagerRequest::requestGetGroundRank(
        [done] { done(readRanks(ManagerData::getCacheData("getGroundRank").data["rank"])); }, groundId);
}

void DrillRanks::asynGetGroundHeros(int64_t groundId, int64_t lordId, Listener<const Lineup&> done) {
    ManagerRequest::requestGetGroundHeros(
        [done] { done(readLineup(ManagerData::getCacheData("getGroundHeros").data)); }, groundId, lordId);
}
