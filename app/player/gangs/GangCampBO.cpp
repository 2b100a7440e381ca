#include "player/gangs/GangCampBO.h"

#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "gamedata/Within.h"
#include "gamedata/heroes/Roster.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/heroes/HeroRecord.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/Request.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

std::vector<CampSlot>& allSlots() {
    auto& camp = session<Gang>().camp;
    while (std::ssize(camp) < VipDM::privilege("rentLimit")) camp.push_back({.position = std::ssize(camp) + 1});
    return camp;
}

CampSlot* campSlot(const Value& position) {
    auto& camp = allSlots();
    auto slot = static_cast<size_t>(position.toInt()) - 1;
    return slot < camp.size() ? &camp[slot] : nullptr;
}

void readCamp(Request& answer) {
    session<Gang>().camp.clear();
    for (const Value& record : answer.data["partyLordHero"].items())
        if (CampSlot* slot = campSlot(record["postion"]))
            *slot = {.position = slot->position,
                     .heroId = record["heroId"].toInt(),
                     .coin = amountOf(record["coin"]),
                     .minutes = countOf(record["rentDate"])};
}

void readCampHeroes(Request& answer) {
    auto& heroes = session<Gang>().campHeroes;
    heroes.clear();
    for (const Value& record : answer.data["partyHeroList"].items()) {
        HeroTable hero = HeroRecord::parseHeroTable(record.copy().set("level", record["heroLevel"]));
        if (hero.heroId == 0) continue;
        hero.lordName = record["lordName"].toText();
        heroes.push_back({std::move(hero), record["lordId"].toInt()});
    }
}

void callBack(const Request& recall, int64_t heroId) {
    if (CampSlot* slot = campSlot(recall.param["pos"])) *slot = {.position = slot->position};
    std::erase_if(session<Gang>().campHeroes, [heroId](const CampHero& each) {
        return each.lordId == session<Lord>().lordId && each.hero.heroId == heroId;
    });
    double coins = amountOf(recall.data["coin"]);
    BagBO::addBag(BAG_KIND_COIN, 0, coins);
    UserInfo::report("getCoin", {{"type", text("TKText", 4)}, {"count", coins}});
}

void changeCamp(Request& request) {
    int64_t heroId = request.param["heroId"].toInt();
    if (request.param["postion"].toInt() == 0) return callBack(request, heroId);
    if (CampSlot* slot = campSlot(request.param["postion"]))
        *slot = {.position = slot->position, .heroId = heroId, .coin = amountOf(request.data["coin"])};
    if (const HeroTable* own = session<Roster>().find(heroId)) {
        CampHero lent{*own, session<Lord>().lordId};
        lent.hero.lordName = session<Lord>().nick;
        session<Gang>().campHeroes.push_back(std::move(lent));
    }
    GetDayActive::add(TYPE_PARTY_HERO_UP);
    UserInfo::report("gangHeroDefend", {{"heroId", heroId}});
}

} // namespace

void GangCampBO::connect() {
    Request::onAnswer("partyLordHero", readCamp);
    Request::onAnswer("partyHeroList", readCampHeroes);
    Request::onAnswer("partyHeroUp", changeCamp);
    for (const char* request : {"partyHeroUp", "partyHeroSkill"})
        Request::onRefusal(request, {{"partyLordHero"}, {"partyHeroList"}, {"getPartyList", {0}}});
}

const std::vector<CampSlot>& GangCampBO::getCamp() {
    return allSlots();
}

std::vector<int64_t> GangCampBO::getHeroCanUp() {
    const auto& camp = getCamp();
    std::vector<int64_t> free;
    for (const HeroTable& hero : session<Roster>().heroes)
        if (std::none_of(camp.begin(), camp.end(),
                         [&hero](const CampSlot& slot) { return slot.heroId == hero.heroId; }))
            free.push_back(hero.heroId);
    return free;
}
