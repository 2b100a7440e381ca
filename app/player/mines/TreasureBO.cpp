#include "player/mines/TreasureBO.h"

#include "gamedata/Formation.h"
#include "gamedata/HeroDM.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/Roster.h"
#include "gamedata/VipDM.h"
#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "player/GetDayActive.h"
#include "player/HeroBO.h"
#include "player/UserInfo.h"
#include "player/campaign/FightGameBO.h"
#include "player/campaign/UserFightData.h"
#include "protocol/ManagerData.h"
#include "shell/Countdown.h"
#include "shell/Doors.h"
#include "shell/ManagerTimer.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/TKGame.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>
#include <cmath>

namespace {

struct Mines {
    std::vector<Mine> list;
    std::optional<Mine> invitation;
    int findCount = 0;
    bool newDefend = false;
    Countdown nextEnd; ///< of whatever time is over first

    TreasureBO::AttackRecord record;
    std::vector<std::pair<int64_t, int64_t>> wounds; ///< of own heroes who have fought there
    std::array<std::optional<int64_t>, 6> enemyHp;   ///< by slot; absent: unhurt
    std::optional<ManagerRequest::SkillOrder> enemyTactic;

    std::vector<Award> share; ///< what the last retreat brought
};

Mines& mines() {
    return session<Mines>();
}

int64_t now() {
    return ManagerTimer::getCurGameTIme();
}

/// On the game's clock; 0 for no time.
int64_t endOf(const Value& seconds) {
    constexpr int64_t Year = 31'536'000;
    auto left = within<int64_t>(seconds, 0, Year);
    return left > 0 ? now() + left : 0;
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

void tellOver(int64_t treasureId, bool completed) {
    change(treasureId, [](Mine& mine) { mine.fightEnd = mine.protectEnd = mine.miningEnd = 0; });
    NotificationData::notify(TreasureOverEvent,
                             Value::record({{"treasureId", treasureId}, {"completed", completed}}));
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
    for (int64_t treasureId : lost) tellOver(treasureId, false);
    awaitNextEnd();
}

/// A defender's gems go by names of their own.
HeroTable readDefender(const Value& record) {
    Value hero = record.copy();
    for (const char* number : {"1", "2", "3"})
        if (const Value& gem = record[std::string("gemId") + number])
            hero.set(std::string("gemKey") + number, gem);
    return HeroBO::parseHeroTable(hero);
}

MinePost readPost(const Value& record) {
    MinePost post{.lordId = record["lordId"].toInt(),
                  .nick = record["nick"].toText(),
                  .icon = record["icon"].toInt(),
                  .level = within<int>(record["level"], 1, INT32_MAX),
                  .zone = record["zone"].toInt(),
                  .tradeUnionName = record["tradeUnionName"].toText(),
                  .topup = amountOf(record["topup"]),
                  .tactic =
                      UserFightData::readSkillOrder(record["tactic"]).value_or(ManagerRequest::SkillOrder())};
    for (const Value& defender : record["heros"].items()) {
        HeroTable hero = readDefender(defender);
        if (hero.heroId > 0 && hero.position > 0)
            post.heros[static_cast<size_t>(hero.position - 1)] = std::move(hero);
    }
    return post;
}

std::vector<MinePost> readPosts(const Value& list, const Ore& ore) {
    std::vector<MinePost> posts(static_cast<size_t>(ore.guard));
    for (const Value& record : list.items()) {
        auto place = static_cast<size_t>(record["position"].toInt()) - 1;
        if (place < posts.size()) posts[place] = readPost(record);
    }
    return posts;
}

/// Nothing for a mine that is gone, or of a kind that nobody knows.
std::optional<Mine> readMine(const Value& record) {
    const Ore* ore = TreasureDM::getOreRecordByOreId(record["oreId"].toInt());
    if (record["treasureId"].toInt() <= 0 || !ore) return {};
    Mine mine{.treasureId = record["treasureId"].toInt(),
              .ore = *ore,
              .state = within<int>(record["state"], Mine::Wild, Mine::Held),
              .defenders = readPosts(record["defenders"], *ore)};
    if (mine.state == Mine::Held) {
        mine.miningEnd = endOf(record["remainTime"]);
        if (mine.isNonDefendTreasure()) mine.protectEnd = endOf(record["noDispatchTime"]);
    } else if (record["status"] == 1) {
        mine.fightEnd = endOf(record["cdTime"]);
    }
    return mine;
}

void readMines(Request& answer) {
    mines().findCount = countOf(answer.data["findCount"]);
    mines().list.clear();
    for (const Value& record : answer.data["treasures"].items())
        if (std::optional<Mine> mine = readMine(record)) mines().list.push_back(std::move(*mine));
    awaitNextEnd();
}

void readInvitation(Request& answer) {
    mines().invitation = readMine(answer.data);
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

void readRecord(Request& answer) {
    const Value& data = answer.data;
    auto post = static_cast<size_t>(answer.param["position"].toInt()) - 1;
    for (size_t lane = 0; lane < 3; ++lane) {
        mines().record.energy[lane] = data["grids"][lane].toInt();
        mines().record.enemyEnergy[lane] = data["enemyGrids"][post][lane].toInt();
    }
    mines().wounds.clear();
    for (const Value& hero : data["heros"].items())
        if (auto hp = HeroBO::readHp(hero["hp"])) mines().wounds.emplace_back(hero["heroId"].toInt(), *hp);
    for (size_t slot = 0; slot < 6; ++slot) mines().enemyHp[slot] = HeroBO::readHp(data["enemyHp"][slot]);
    mines().enemyTactic = UserFightData::readSkillOrder(data["tactic"]);
}

/// The post that the prepared battle is for, counted from 0.
size_t attackedPost() {
    return static_cast<size_t>(session<FightGame>().fightParam["orePosition"].toInt()) - 1;
}

/// What a mine has brought, by its kind.
std::vector<Award> account(const Ore& ore, const Value& count) {
    constexpr std::pair<const char*, const char*> Events[] = {
        {"treasureRewardCoin", "coin"}, {"treasureRewardExp", "exp"}, {"treasureRewardIngot", "ingot"}};
    Award yield = {ore.perHour.kind, ore.perHour.id, amountOf(count)};
    BagBO::grant({yield});
    if (ore.type == Ore::Ingot) TKGame::onReward(yield.count, text("TKText", 6));
    auto [event, amount] = Events[ore.type - 1];
    TKGame::onEvnt(event, Value::record({{amount, yield.count}}));
    return {yield};
}

void beginAttack(Request& begin) {
    FightGame& game = session<FightGame>();
    game.uuid = begin.data["uuid"];
    game.seed = begin.data["seed"].toInt();
    Mine* mine = find(game.combatId);
    if (!mine) return;
    UserInfo::report("grabTreasure", {{"type", TreasureDM::getTKGameType(mine->ore)}});
    if (mine->fightEnd > 0) return;
    mine->fightEnd = now() + TreasureDM::FIGHT_TIME;
    awaitNextEnd();
}

void take(Mine& mine) {
    mine.state = Mine::Held;
    mine.defenders.assign(mine.defenders.size(), {});
    mine.fightEnd = 0;
    mine.protectEnd = now() + TreasureDM::PROTECT_TIME;
    mine.miningEnd = now() + TreasureDM::MINING_TIME;
    awaitNextEnd();
}

/// Defenders keep what the fight has left them; without lives they have fallen.
void wound(MinePost& post, const Value& lives) {
    for (size_t slot = 0; slot < post.heros.size(); ++slot)
        if (post.heros[slot]) post.heros[slot]->heroHp = std::max<int64_t>(0, lives[slot][1].toInt());
}

void endAttack(Request& end) {
    FightGame& game = session<FightGame>();
    game.result = {};
    Mine* mine = find(game.combatId);
    if (!mine || mine->over) {
        Doors::open("Toast", textEntry("TreasureText", "fightDesp")["timeup"].text());
        return;
    }
    if (end.param["isLast"] == 1) {
        take(*mine);
        game.result.drops = account(mine->ore, end.data["count"]);
    } else if (attackedPost() < mine->defenders.size()) {
        wound(mine->defenders[attackedPost()], end.param["star"].toInt() > 0 ? Value() : end.param["enemy"]);
    }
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
    post.tactic = UserFightData::readSkillOrder(tactic).value_or(ManagerRequest::SkillOrder());
}

TreasureBO::Garrison garrisonResult(const Request& answer) {
    if (answer.data["isExist"] == 0) return TreasureBO::Garrison::Gone;
    return answer.data["position"].toInt() > 0 ? TreasureBO::Garrison::Done : TreasureBO::Garrison::TooLate;
}

void sendGarrison(Request& answer) {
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
        // Others were faster; the answer tells who.
        invitation->defenders = readPosts(answer.data["defenders"], invitation->ore);
    } else {
        remove(treasureId);
    }
    NotificationData::notify(
        TreasureGarrisonEvent,
        Value::record({{"isExist", result != TreasureBO::Garrison::Gone}, {"id", treasureId}}));
}

void changeLineup(Request& request) {
    auto place = static_cast<size_t>(request.param["position"].toInt()) - 1;
    change(request.param["treasureId"].toInt(), [&](Mine& mine) {
        if (place < mine.defenders.size())
            occupy(mine.defenders[place], request.param["heros"], request.param["tactic"]);
    });
    NotificationData::notify(TreasureChangeLineupEvent, Value::record({{"change", true}}));
}

void retreat(Request& request) {
    int64_t treasureId = request.param["treasureId"].toInt();
    const Mine* mine = find(treasureId);
    mines().share.clear();
    if (mine && request.granted()) mines().share = account(mine->ore, request.data["count"]);
    remove(treasureId);
}

/// The server knows better whether a mine is exhausted. What it brought comes by mail.
void noteEnd(Request& answer) {
    int64_t treasureId = answer.param["treasureId"].toInt(), result = answer.data["result"].toInt(-1);
    if (result < 0 || result > 2) return;
    if (int64_t more = result == 0 ? endOf(answer.data["remainTime"]) : 0; more > 0) {
        change(treasureId, [more](Mine& mine) { mine.miningEnd = more; });
        return awaitNextEnd();
    }
    ManagerRequest::requestGetMails({}, false);
    tellOver(treasureId, true);
}

} // namespace

size_t MinePost::heroNum() const {
    return static_cast<size_t>(
        std::count_if(heros.begin(), heros.end(), [](const auto& hero) { return hero; }));
}

bool MinePost::hasHero(int64_t heroId) const {
    return std::any_of(heros.begin(), heros.end(),
                       [heroId](const auto& hero) { return hero && hero->heroId == heroId; });
}

bool MinePost::isAllHerosDie() const {
    return std::none_of(heros.begin(), heros.end(),
                        [](const auto& hero) { return hero && hero->heroHp.value_or(1) > 0; });
}

std::optional<size_t> Mine::isMineTreasure() const {
    for (size_t post = 0; post < defenders.size(); ++post)
        if (defenders[post].lordId != 0 && defenders[post].lordId == session<Lord>().lordId) return post;
    return {};
}

bool Mine::isNonDefendTreasure() const {
    return std::all_of(defenders.begin(), defenders.end(),
                       [](const MinePost& post) { return post.lordId == 0; });
}

DefendPosState Mine::getDefendPosState(size_t post) const {
    const MinePost& place = defenders[post];
    if (state == Held) {
        if (place.heroNum() == 0) return isMineTreasure() ? DEFEND_YAOQING : DEFEND_PAIZHU;
        return isMineTreasure() == post ? DEFEND_YIZHANLING : DEFEND_TONGBANZHANLING;
    }
    if (state == Hostile && place.heroNum() == 0) return DEFEND_EMPTY;
    return place.isAllHerosDie() ? DEFEND_YIXIAOMIE : DEFEND_ENIMYZHANLING;
}

double Mine::getMyTopup() const {
    auto post = isMineTreasure();
    return post ? std::floor(defenders[*post].topup + 0.5) : 0;
}

double Mine::getMySpeed() const {
    auto post = isMineTreasure();
    return post ? TreasureDM::getFactSpeed(ore, defenders[*post].heroNum()) : 0;
}

double Mine::getPlunderCount() const {
    constexpr double Share = 0.4;
    double topup = 0;
    for (const MinePost& post : defenders) topup += post.topup;
    return std::floor(topup * Share + 0.5);
}

void TreasureBO::connect() {
    Request::onAnswer("getMyTreasures", readMines);
    Request::onAnswer("getTreasureById", readInvitation);
    Request::onAnswer("findTreasure", addFound);
    Request::onAnswer("getTreasureHeroRecord", readRecord);
    Request::onAnswer("beginTreasure", beginAttack);
    Request::onAnswer("endTreasure", endAttack);
    Request::onAnswer("garrison", sendGarrison);
    Request::onAnswer("changeTreasureLineup", changeLineup);
    Request::onAnswer("retreatTreasure", retreat);
    Request::onAnswer("noteOre", noteEnd);
    Request::onAnswer("hasNewDefend",
                      [](Request& answer) { mines().newDefend = answer.data["hasNewDefend"] == 1; });
    Request::onAnswer("getTreasureDefendRecords", [](Request&) { mines().newDefend = false; });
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

void TreasureBO::asynAttackRecord(int64_t treasureId, int post, Listener<> done) {
    ManagerRequest::requestGetTreasureHeroRecord(std::move(done), treasureId, post);
}

const TreasureBO::AttackRecord& TreasureBO::getAttackRecord() {
    return mines().record;
}

std::optional<int64_t> TreasureBO::getMyAttackHeroHP(int64_t heroId) {
    for (const auto& [id, hp] : mines().wounds)
        if (id == heroId) return hp;
    return {};
}

Wave TreasureBO::getEnemies(int64_t treasureId, int post) {
    Wave wave;
    const Mine* mine = find(treasureId);
    auto place = static_cast<size_t>(post) - 1;
    if (!mine || place >= mine->defenders.size()) return wave;
    for (size_t slot = 0; slot < wave.size(); ++slot) {
        const auto& hero = mine->defenders[place].heros[slot];
        if (!hero) continue;
        wave[slot] = makeFighter(*hero);
        wave[slot]->hero.heroHp = mines().enemyHp[slot];
    }
    return wave;
}

ManagerRequest::SkillOrder TreasureBO::getEnemySkillStrategy(const Wave& enemies) {
    return mines().enemyTactic.value_or(UserFightData::getEnemySkillOrder(enemies));
}

void TreasureBO::asynBeginTreasure(Listener<> done) {
    ManagerRequest::requestBeginTreasure(std::move(done), static_cast<int64_t>(attackedPost()) + 1);
}

void TreasureBO::asynEndTreasure(int star, const ManagerRequest::Lives& own, const ManagerRequest::Lives& enemy,
                                 const ManagerRequest::Manas& manas, Listener<> done) {
    const FightGame& game = session<FightGame>();
    ManagerRequest::Lives heroes = own;
    ManagerRequest::HeroLife hired = UserFightData::takeHired(HERO_FIGHT_FOR_ORE_ATK, heroes);
    if (hired.heroId != 0) HeroDM::updateEmployHeroHp(CAIHUANG_EMPLOY, hired.hp);
    const Mine* mine = find(game.combatId);
    bool isLast = star > 0 && mine && !mine->over;
    for (size_t post = 0; isLast && post < mine->defenders.size(); ++post)
        isLast = post == attackedPost() || mine->defenders[post].isAllHerosDie();
    Wave enemies = game.groups.empty() ? Wave() : game.groups.front();
    Value replay = HeroBO::getUploadData(HERO_FIGHT_FOR_ORE_ATK, heroesOf(enemies),
                                         game.enemyStrategy.value_or(ManagerRequest::SkillOrder()));
    ManagerRequest::requestEndTreasure(
        std::move(done), [](int64_t) { ManagerUI::addCombatErrorDialog(); },
        static_cast<int64_t>(attackedPost()) + 1, isLast, star, manas, hired, heroes, enemy, replay, game.uuid);
}

void TreasureBO::asynGarrison(int64_t treasureId, Listener<Garrison> done) {
    auto tell = [done = std::move(done)] { done(garrisonResult(ManagerData::getCacheData("garrison"))); };
    ManagerRequest::requestGarrison(tell, treasureId, UserFightData::lineupIds(HERO_FIGHT_FOR_ORE_DEF),
                                    session<Formations>()[HERO_FIGHT_FOR_ORE_DEF].skillOrder);
}

void TreasureBO::asynChangeLineup(int64_t treasureId, int post, Listener<> done) {
    ManagerRequest::requestChangeTreasureLineup(std::move(done), treasureId, post,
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
        UIDirector::pushUI(screen, UIDirector::UI_LEVEL_SECOND, true);
    });
}

const Mine* TreasureBO::getInvitation() {
    const auto& invitation = mines().invitation;
    return invitation ? &*invitation : nullptr;
}

void TreasureBO::closeInvitation() {
    mines().invitation.reset();
}
