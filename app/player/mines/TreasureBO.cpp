#include "player/mines/TreasureBO.h"

#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/VipDM.h"
#include "gamedata/Within.h"
#include "gamedata/battle/Formation.h"
#include "gamedata/heroes/Roster.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/battle/UserFightData.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/MineRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "shell/Countdown.h"
#include "shell/Doors.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

struct Mines {
    std::vector<Mine> list;
    std::optional<Mine> invitation;
    int findCount = 0;
    bool newDefend = false;
    Countdown nextEnd; ///< of whatever time is over first

    std::vector<Award> share; ///< what the last retreat brought
};

Mines& mines() {
    return session<Mines>();
}

int64_t now() {
    return ManagerTimer::getCurGameTIme();
}

Mine* find(int64_t treasureId) {
    for (Mine& mine : mines().list)
        if (mine.treasureId == treasureId) return &mine;
    return nullptr;
}

/// A mine may stand in the list and be shown by an invitation, too.
template<class Change>
void change(int64_t treasureId, Change change) {
    if (Mine* mine = find(treasureId)) change(*mine);
    auto& invitation = mines().invitation;
    if (invitation && invitation->treasureId == treasureId) change(*invitation);
}

void settleTimes();

void awaitNextEnd() {
    int64_t next = 0;
    for (const Mine& mine : mines().list)
        for (int64_t end : {mine.fightEnd, mine.miningEnd})
            if (end > 0 && (next == 0 || end < next)) next = end;
    next > 0 ? mines().nextEnd.start(next - now(), settleTimes) : mines().nextEnd.stop();
}

void remove(int64_t treasureId) {
    std::erase_if(mines().list, [treasureId](const Mine& mine) { return mine.treasureId == treasureId; });
    auto& invitation = mines().invitation;
    if (invitation && invitation->treasureId == treasureId) invitation.reset();
    awaitNextEnd();
}

void tellOver(int64_t treasureId) {
    change(treasureId, [](Mine& mine) { mine.fightEnd = mine.protectEnd = mine.miningEnd = 0; });
    NotificationData::notify(TreasureOverEvent, Value::record({{"treasureId", treasureId}}));
    if (const Mine* mine = find(treasureId); !mine || !mine->over) remove(treasureId);
}

void settleTimes() {
    std::vector<int64_t> lost;
    for (Mine& mine : mines().list) {
        if (mine.fightEnd > 0 && mine.fightEnd <= now()) lost.push_back(mine.treasureId);
        if (mine.miningEnd == 0 || mine.miningEnd > now()) continue;
        mine.miningEnd = 0;
        // Nobody was sent to it in time: then there is nothing to be had.
        if (!mine.isNonDefendTreasure()) ManagerRequest::requestNoteOre({}, mine.treasureId);
    }
    for (int64_t treasureId : lost) tellOver(treasureId);
    awaitNextEnd();
}

void readMines(Request& answer) {
    mines().findCount = countOf(answer.data["findCount"]);
    mines().list.clear();
    for (const Value& record : answer.data["treasures"].items())
        if (std::optional<Mine> mine = readMine(record)) mines().list.push_back(std::move(*mine));
    awaitNextEnd();
    NotificationData::notify(MyTreasuresEvent);
}

/// Whatever the answer calls it: a companion's mine is held by the player's side.
void readInvitation(Request& answer) {
    mines().invitation = readMine(answer.data.copy().set("state", Mine::Held));
}

void addFound(Request& found) {
    double price = TreasureBO::getCost();
    ++mines().findCount;
    BagBO::addBag(BAG_KIND_COIN, 0, -price);
    UserInfo::report("useCoin", {{"type", text("TKText", 14)}, {"count", price}});
    GetDayActive::add(TYPE_SEARCH_ORE);
    std::optional<Mine> mine = readMine(found.data);
    if (!mine) return;
    UserInfo::report("findTreasure", {{"type", TreasureDM::getTKGameType(mine->ore)}});
    auto& list = mines().list;
    auto before =
        std::find_if(list.begin(), list.end(), [](const Mine& each) { return each.state != Mine::Held; });
    if (before == list.end())
        list.push_back(std::move(*mine));
    else
        *before = std::move(*mine);
    awaitNextEnd();
}

/// What a mine has brought, by its kind.
std::vector<Award> account(const Ore& ore, double count) {
    constexpr std::pair<const char*, const char*> Events[] = {
        {"treasureRewardCoin", "coin"}, {"treasureRewardExp", "exp"}, {"treasureRewardIngot", "ingot"}};
    Award yield = {ore.perHour.kind, ore.perHour.id, count};
    BagBO::grant({yield});
    if (ore.type == Ore::Ingot) TKGame::onReward(yield.count, text("TKText", 6));
    auto [event, amount] = Events[ore.type - 1];
    TKGame::onEvnt(event, Value::record({{amount, yield.count}}));
    return {yield};
}

/// Own heroes, as the lineup for defences has them.
void occupy(MinePost& post, const Value& heroIds, const Value& tactic) {
    post.heros = {};
    for (size_t slot = 0; slot < post.heros.size(); ++slot) {
        const HeroTable* hero = session<Roster>().find(heroIds[slot].toInt());
        if (!hero) continue;
        post.heros[slot] = *hero;
        post.heros[slot]->position = static_cast<int>(slot) + 1;
    }
    post.tactic = UserFightData::readSkillOrder(tactic).value_or(SkillOrder());
}

TreasureBO::Garrison garrisonResult(const Request& answer) {
    if (answer.data["isExist"] == 0) return TreasureBO::Garrison::Gone;
    return answer.data["position"].toInt() > 0 ? TreasureBO::Garrison::Done : TreasureBO::Garrison::TooLate;
}

void occupyPost(Request& answer) {
    int64_t treasureId = answer.param["treasureId"].toInt();
    auto& invitation = mines().invitation;
    bool joins = invitation && invitation->treasureId == treasureId && !find(treasureId);
    TreasureBO::Garrison result = garrisonResult(answer);
    if (result == TreasureBO::Garrison::Done) {
        if (joins) mines().list.push_back(*invitation);
        change(treasureId, [&answer](Mine& mine) {
            auto place = static_cast<size_t>(answer.data["position"].toInt()) - 1;
            if (place >= mine.defenders.size()) return;
            mine.state = Mine::Held;
            mine.protectEnd = 0;
            const Lord& lord = session<Lord>();
            mine.defenders[place] = {.lordId = lord.lordId, .nick = lord.nick};
            occupy(mine.defenders[place], answer.param["heros"], answer.param["tactic"]);
        });
        awaitNextEnd();
        if (joins) UserInfo::report("assistTreasure", {{"type", TreasureDM::getTKGameType(invitation->ore)}});
    } else if (result == TreasureBO::Garrison::TooLate && joins) {
        // Others were faster; the answer may tell who.
        if (const Value& posts = answer.data["defenders"])
            invitation->defenders = readMinePosts(posts, invitation->ore);
    } else {
        remove(treasureId);
    }
}

void changeLineup(Request& request) {
    auto place = static_cast<size_t>(request.param["position"].toInt()) - 1;
    change(request.param["treasureId"].toInt(), [&](Mine& mine) {
        if (place < mine.defenders.size())
            occupy(mine.defenders[place], request.param["heros"], request.param["tactic"]);
    });
    NotificationData::notify(TreasureChangeLineupEvent);
}

void retreat(Request& request) {
    int64_t treasureId = request.param["treasureId"].toInt();
    const Mine* mine = find(treasureId);
    mines().share.clear();
    if (mine && request.granted()) mines().share = account(mine->ore, amountOf(request.data["count"]));
    remove(treasureId);
}

/// The server knows better whether a mine is exhausted. What it brought comes by mail.
void noteEnd(Request& answer) {
    int64_t treasureId = answer.param["treasureId"].toInt(), result = answer.data["result"].toInt(-1);
    if (result < 0 || result > 2) return;
    if (const Value& more = answer.data["remainTime"]; result == 0 && more.toInt() > 0) {
        change(treasureId, [&more](Mine& mine) { mine.miningEnd = mineEnd(more); });
        return awaitNextEnd();
    }
    ManagerRequest::requestGetMails({}, false);
    tellOver(treasureId);
}

} // namespace

void TreasureBO::connect() {
    Request::onAnswer("getMyTreasures", readMines);
    Request::onAnswer("getTreasureById", readInvitation);
    Request::onAnswer("findTreasure", addFound);
    Request::onAnswer("garrison", occupyPost);
    Request::onAnswer("changeTreasureLineup", changeLineup);
    Request::onAnswer("retreatTreasure", retreat);
    Request::onAnswer("noteOre", noteEnd);
    Request::onAnswer("hasNewDefend",
                      [](Request& answer) { mines().newDefend = answer.data["hasNewDefend"] == 1; });
    Request::onAnswer("getTreasureDefendRecords", [](Request&) { mines().newDefend = false; });
    // A mine may have fallen to others, or have been lost for want of guards.
    for (const char* request : {"findTreasure", "getTreasureHeroRecord", "beginTreasure", "garrison",
                                "changeTreasureLineup", "retreatTreasure"})
        Request::onRefusal(request, {{"getMyTreasures"}});
}

void TreasureBO::getMyTreasures(Listener<> done) {
    ManagerRequest::requestGetMyTreasures(std::move(done));
}

const std::vector<Mine>& TreasureBO::getTreasures() {
    return mines().list;
}

const Mine* TreasureBO::getTreasureById(int64_t treasureId) {
    return find(treasureId);
}

int TreasureBO::getMyTreasuresCount() {
    const auto& list = getTreasures();
    return static_cast<int>(
        std::count_if(list.begin(), list.end(), [](const Mine& mine) { return mine.state == Mine::Held; }));
}

int TreasureBO::getMaxTreasuresCount() {
    return VipDM::privilege("takeMineLimit");
}

bool TreasureBO::hasNewDefend() {
    return mines().newDefend;
}

bool TreasureBO::canDispatchHero(int64_t heroId, int64_t treasureId) {
    for (const Mine& mine : getTreasures())
        if (auto post = mine.isMineTreasure();
            mine.state == Mine::Held && post && mine.defenders[*post].hasHero(heroId))
            return mine.treasureId == treasureId;
    return true;
}

int64_t TreasureBO::getFightTime(const Mine& mine) {
    return std::max<int64_t>(0, mine.fightEnd - now());
}

int64_t TreasureBO::getNoDispatchTime(const Mine& mine) {
    return std::max<int64_t>(0, mine.protectEnd - now());
}

int64_t TreasureBO::getRemainTime(const Mine& mine) {
    return std::max<int64_t>(0, mine.miningEnd - now());
}

void TreasureBO::keepTreasure(int64_t treasureId) {
    if (Mine* mine = find(treasureId)) mine->over = true;
}

void TreasureBO::removeTreasure(int64_t treasureId) {
    remove(treasureId);
}

int TreasureBO::getFindCount() {
    return mines().findCount;
}

double TreasureBO::getCost() {
    return TreasureDM::getCost(mines().findCount + 1);
}

void TreasureBO::findTreasure(Listener<const Mine&> done) {
    ManagerRequest::requestFindTreasure([done = std::move(done)] {
        for (const Mine& mine : getTreasures())
            if (mine.state != Mine::Held) return done(mine);
    });
}

void TreasureBO::fightBegin(int64_t treasureId) {
    Mine* mine = find(treasureId);
    if (!mine || mine->fightEnd > 0) return;
    mine->fightEnd = now() + TreasureDM::FIGHT_TIME;
    awaitNextEnd();
}

std::vector<Award> TreasureBO::take(int64_t treasureId, double count) {
    Mine* mine = find(treasureId);
    if (!mine) return {};
    mine->state = Mine::Held;
    mine->defenders.assign(mine->defenders.size(), {});
    mine->fightEnd = 0;
    mine->protectEnd = now() + TreasureDM::PROTECT_TIME;
    mine->miningEnd = now() + TreasureDM::MINING_TIME;
    awaitNextEnd();
    return account(mine->ore, count);
}

void TreasureBO::wound(int64_t treasureId, size_t post, const Value& lives) {
    Mine* mine = find(treasureId);
    if (!mine || post >= mine->defenders.size()) return;
    auto& heroes = mine->defenders[post].heros;
    for (size_t slot = 0; slot < heroes.size(); ++slot)
        if (heroes[slot]) heroes[slot]->heroHp = std::max<int64_t>(0, lives[slot][1].toInt());
}

void TreasureBO::asynGarrison(int64_t treasureId, Listener<Garrison> done, Listener<int64_t> refused) {
    auto tell = [done = std::move(done)] { done(garrisonResult(ManagerData::getCacheData("garrison"))); };
    ManagerRequest::requestGarrison(tell, std::move(refused), treasureId,
                                    UserFightData::lineupIds(HERO_FIGHT_FOR_ORE_DEF),
                                    session<Formations>()[HERO_FIGHT_FOR_ORE_DEF].skillOrder);
}

void TreasureBO::asynChangeLineup(int64_t treasureId, int post, Listener<> done, Listener<int64_t> refused) {
    ManagerRequest::requestChangeTreasureLineup(std::move(done), std::move(refused), treasureId, post,
                                                UserFightData::lineupIds(HERO_FIGHT_FOR_ORE_DEF),
                                                session<Formations>()[HERO_FIGHT_FOR_ORE_DEF].skillOrder);
}

void TreasureBO::asynRetreat(int64_t treasureId, Listener<const std::vector<Award>&> done) {
    ManagerRequest::requestRetreatTreasure([done = std::move(done)] { done(mines().share); }, treasureId);
}

void TreasureBO::gotoUI(int64_t treasureId) {
    if (!LordDM::isOpen(MODULE_ORE)) {
        Doors::open("Toast", LordDM::lockText(MODULE_ORE));
        return;
    }
    ManagerRequest::requestGetTreasureById(treasureId, [treasureId] {
        const Mine* mine = getInvitation();
        if (!mine) {
            Doors::open("Toast", text("TreasureText", "inviteLosedDesp"));
            return;
        }
        Ref<Node> screen =
            mine->isMineTreasure() ? Doors::make("MyTreasuresView", treasureId) : Doors::make("TreasureView");
        UIDirector::pushUI(screen, {}, true);
    });
}

const Mine* TreasureBO::getInvitation() {
    const auto& invitation = mines().invitation;
    return invitation ? &*invitation : nullptr;
}

const Mine* TreasureBO::getShownById(int64_t treasureId) {
    const Mine* mine = getTreasureById(treasureId);
    const Mine* invitation = getInvitation();
    return !mine && invitation && invitation->treasureId == treasureId ? invitation : mine;
}
