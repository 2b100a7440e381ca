#include "player/Offline.h"

#include "gamedata/campaign/CombatDM.h"
#include "player/arena/ArenaBO.h"
#include "player/campaign/TriggerBo.h"
#include "player/trials/ManorBO.h"
#include "protocol/Canned.h"
#include "shell/Session.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

/// The drops that the stage's dialog lists.
Value shownDrops(int64_t combatId) {
    Value ids = Value::list();
    for (int64_t id : CombatDM::getMetaDrops(combatId)) ids.push(id);
    return ids;
}

/// The hero whose souls an elite stage shows; 0: it shows others.
int64_t shownSouls(int64_t combatId) {
    for (const Award& drop : CombatDM::getCombatShowDrop(VIEW_FOR_ELITE, combatId))
        if (drop.kind == BAG_KIND_YUANSHEN) return drop.id;
    return 0;
}

void promiseStage(Request& begin) {
    int64_t combatId = begin.param["combatId"].toInt();
    if (!begin.data["items"]) begin.data.set("items", shownDrops(combatId));
    if (!begin.data["heroId"]) begin.data.set("heroId", shownSouls(combatId));
}

void sweepStage(Request& sweep) {
    int64_t combatId = sweep.param["combatId"].toInt();
    Value items = Value::list(), heros = Value::list();
    for (int64_t i = std::min<int64_t>(sweep.param["wipeCount"].toInt(), 10); i > 0; --i) {
        items.push(shownDrops(combatId));
        heros.push(sweep.name() == "wipeElite" ? shownSouls(combatId) : 0);
    }
    if (!sweep.data["items"]) sweep.data.set("items", items).set("heros", heros);
}

void fillChest(Request& chest) {
    constexpr const char* Columns[] = {"passAward", "elitePassAward", "purgatoryPassAward"};
    auto mode = static_cast<size_t>(std::clamp<int64_t>(chest.param["type"].toInt(), 1, 3)) - 1;
    Table::Row stage = DataBase::table("s_combat").byId(chest.param["id"]);
    chest.data.set("awards", Value::parse(stage[Columns[mode]].text()));
}

/// All that the report has told.
void endPatrol(Request& end) {
    const ManorPatrol* patrol = ManorBO::getManorPatrol(end.param["manorId"].toInt());
    Value awards = Value::list();
    for (size_t entry = 0; patrol && entry < patrol->getCurShowHistory(); ++entry)
        for (int64_t id : patrol->history[entry]) {
            Table::Row found = DataBase::table("s_patrol").first("patrolId", id);
            awards.push(Value::list({found["type"], found["awardId"], found["count"]}));
        }
    end.data.set("awards", awards);
}

void takeOffer(Request& choice) {
    auto index = static_cast<size_t>(choice.param["index"].toInt());
    const std::vector<TriggerBo::Offer>& offers = TriggerBo::getTriggerDetail();
    if (index >= offers.size()) return;
    const Award& award = offers[index].award;
    double times = choice.param["accept"] == TriggerBo::TRIGGER_ACCEPT_DOUBLE ? 2 : 1;
    Value taken = Value::record({{"type", award.kind}, {"item", award.id}, {"count", award.count * times}});
    choice.data.set("awardList", Value::list({taken}));
}

/// Who beats somebody of a better rank takes it.
void endChallenge(Request& end) {
    const Arena& arena = session<Arena>();
    int64_t rank = arena.rank;
    for (const ArenaRival& rival : arena.rivals)
        if (end.param["rivalLordId"] == rival.lordId && end.param["star"].toInt() > 0)
            rank = std::min(rank, rival.rank);
    end.data.set("rank", rank).set("oldRank", arena.bestRank);
}

/// By its number; 0 asks for all that can be joined.
void findGang(Request& search) {
    int64_t wanted = search.param["partyId"].toInt();
    if (wanted == 0) return;
    Value found = Value::list();
    for (const Value& gang : search.data["partyList"].items())
        if (gang["partyId"] == wanted) found.push(gang);
    search.data = Value::record({{"partyList", found}});
}

} // namespace

void Offline::connect() {
    for (const char* begin : {"beginCombat", "beginElite", "beginPurgatory"})
        Canned::onAnswer(begin, promiseStage);
    for (const char* sweep : {"wipeCombat", "wipeElite", "wipePurgatory"}) Canned::onAnswer(sweep, sweepStage);
    Canned::onAnswer("getCombatAward", fillChest);
    Canned::onAnswer("patrolAward", endPatrol);
    Canned::onAnswer("triggerAccept", takeOffer);
    Canned::onAnswer("endJJC", endChallenge);
    Canned::onAnswer("getPartyList", findGang);
}
