#include "player/BagBO.h"

#include "gamedata/Within.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/items/MetaDM.h"
#include "gamedata/items/PropDM.h"
#include "player/UserBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "protocol/requests/HeroRequests.h"
#include "protocol/requests/ItemRequests.h"
#include "shell/Doors.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// Gains beyond it are lost; only what comes at once as a new stack may be larger.
constexpr double StackLimit = 9999;

/// What the bag keeps.
constexpr BagKind Stacked[] = {BAG_KIND_CAILIAO, BAG_KIND_XIAOHAOPIN,   BAG_KIND_YUANSHEN, BAG_KIND_PIECE,
                               BAG_KIND_GEM,     BAG_KIND_GEM_HANDBOOK, BAG_KIND_GEM_CREAM};

bool addStack(BagKind kind, int64_t id, double count) {
    if (id <= 0 || count <= 0) return false;
    Bag& bag = session<Bag>();
    if (Award* stack = bag.find(kind, id))
        stack->count = std::max(stack->count, std::min(stack->count + count, StackLimit));
    else
        bag.stacks.push_back({kind, id, count});
    return true;
}

bool reduceStack(BagKind kind, int64_t id, double count) {
    Bag& bag = session<Bag>();
    Award* stack = bag.find(kind, id);
    if (!stack || stack->count < count) return false;
    stack->count -= count;
    if (stack->count <= 0) bag.stacks.erase(bag.stacks.begin() + (stack - bag.stacks.data()));
    return true;
}

bool addItem(BagKind kind, int64_t id, double count) {
    UserInfo::report(count < 0 ? "useProp" : "getProp", {{"propId", id}, {"count", count}});
    return count < 0 ? reduceStack(kind, id, -count) : addStack(kind, id, count);
}

/// As the bag's own requests and answers write it.
Award readItem(const Value& item) {
    return {convertServerOrDBTypeToLocal(item["itemType"].toInt()), item["itemId"].toInt(),
            amountOf(item["itemCount"])};
}

/// One event a kind tells that all of it may have changed: hundreds of stacks come at once.
void readBag(Request& answer) {
    std::vector<Award> stacks;
    for (const Value& item : answer.data.items()) {
        Award stack = readItem(item);
        if (std::ranges::count(Stacked, stack.kind) > 0 && stack.id > 0 && stack.count > 0)
            stacks.push_back(stack);
    }
    session<Bag>().stacks = mergeAwards(stacks);
}

void applyMerge(Request& merge) {
    int64_t metaId = merge.param["metaId"].toInt();
    double cost = MetaDM::getMetaMergeCost(metaId);
    BagBO::addBag(BAG_KIND_COIN, 0, -cost);
    BagBO::addBag(BAG_KIND_CAILIAO, metaId, 1);
    UserInfo::report("useCoin", {{"type", text("TKText", 11)}, {"count", cost}});
    UserInfo::report("propMerge", {{"propId", metaId}});
    for (const Award& part : MetaDM::getMergeTable(metaId)) BagBO::addBag(part.kind, part.id, -part.count);
}

void applySale(Request& sale) {
    std::vector<Award> sold;
    for (const Value& item : sale.param["sells"].items()) sold.push_back(readItem(item));
    double coins = BagBO::getBagsPrice(sold);
    for (const Award& item : sold) BagBO::addBag(item.kind, item.id, -item.count);
    BagBO::addBag(BAG_KIND_COIN, 0, coins);
    UserInfo::report("getCoin", {{"type", text("TKText", 5)}, {"count", coins}});
    NotificationData::notify(SoldEvent, Value::record({{"count", coins}}));
}

void takeConsumable(int64_t id, double count) {
    BagBO::addBag(BAG_KIND_XIAOHAOPIN, id, -count);
}

void applyUse(Request& use) {
    int64_t id = use.param["itemId"].toInt(), heroId = use.param["heroId"].toInt();
    auto count = within<int64_t>(use.param["itemCount"], 0, INT32_MAX);
    Table::Row prop = PropDM::getPropData(id);
    int64_t effect = prop["effect"].toInt() * count;
    takeConsumable(id, static_cast<double>(count));
    switch (prop["propType"].toInt()) {
    case PROP_TYPE_EXP_MEDIC: return void(UserData::heroAddExp(heroId, effect));
    case PROP_TYPE_SKILL_STONE:
        UserInfo::addSkillPoint(count, true);
        Doors::open("Toast", text("BagText", 29));
        return;
    case PROP_TYPE_VIGOR: return BagBO::show(BagBO::grant({{BAG_KIND_VIGOR, 0, static_cast<double>(effect)}}));
    default: return;
    }
}

void applyPowerBag(Request& use) {
    int64_t id = use.param["itemId"].toInt();
    takeConsumable(id, 1);
    UserInfo::addPower(PropDM::getPropData(id)["effect"].toInt(), true);
    Doors::open("Toast", text("BagText", 28));
}

void openBoxes(Request& boxes) {
    takeConsumable(boxes.param["itemId"].toInt(), amountOf(boxes.param["count"]));
    BagBO::show(BagBO::grant(parseServerOrDBBagData(boxes.data["awards"])));
}

void reveal(std::vector<Granted::Hero> heroes, const std::function<void()>& done) {
    if (heroes.empty()) {
        if (done) done();
        return;
    }
    constexpr int New = 1, Converted = 2;
    Granted::Hero hero = heroes.front();
    heroes.erase(heroes.begin());
    Value shown =
        Value::record({{"id", hero.heroId}, {"type", hero.souls > 0 ? Converted : New}, {"souls", hero.souls}});
    Doors::openOverAll("RecruitAwardDlg", shown, [heroes, done](const Value&) { reveal(heroes, done); });
}

} // namespace

void BagBO::connect() {
    Request::onAnswer("getBag", readBag);
    Request::onAnswer("composeMeta", applyMerge);
    Request::onAnswer("sellItem", applySale);
    Request::onAnswer("useItem", applyUse);
    Request::onAnswer("usePowerItem", applyPowerBag);
    Request::onAnswer("useBox", openBoxes);
}

Granted BagBO::grant(const std::vector<Award>& awards) {
    Granted granted;
    int level = session<Lord>().level;
    for (const Award& award : awards) {
        if (award.kind == BAG_KIND_HERO && UserData::hasHero(award.id)) {
            addBag(BAG_KIND_YUANSHEN, award.id, HeroDM::heroExchangeYuanShen);
            granted.heroes.push_back({award.id, HeroDM::heroExchangeYuanShen});
        } else if (award.kind == BAG_KIND_HERO) {
            if (UserData::recruitHero(award.id)) granted.heroes.push_back({award.id, 0});
        } else if (award.kind != BAG_KIND_NONE) {
            addBag(award.kind, award.id, award.count);
            granted.items.push_back(award);
        }
    }
    granted.levelUp = session<Lord>().level > level;
    return granted;
}

void BagBO::show(const Granted& granted, std::function<void()> done) {
    if (granted.levelUp) done = [done = std::move(done)] { ManagerUI::addTeamUpgradeDialog(done); };
    auto heroes = [heroes = granted.heroes, done = std::move(done)] { reveal(heroes, done); };
    if (granted.items.empty()) return heroes();
    Doors::openOverAll("TaskActivityReceiveDlg", awardRecords(granted.items),
                       [heroes](const Value&) { heroes(); });
}

bool BagBO::isClaimed(const Request& claim) {
    if (claim.granted()) return true;
    Doors::open("Toast", claim.mayBeDone ? text("DialogText", "mayBeDone") : textItem("FundText", 19, 2));
    claim.askAnew();
    return false;
}

void BagBO::reportGains(const std::vector<Award>& awards, const std::string& origin) {
    for (const Award& award : awards) {
        if (award.kind == BAG_KIND_COIN)
            UserInfo::report("getCoin", {{"type", origin}, {"count", award.count}});
        if (award.kind == BAG_KIND_ACTION)
            UserInfo::report("addPower", {{"type", origin}, {"count", award.count}});
        if (award.kind == BAG_KIND_INGOT) TKGame::onReward(award.count, origin);
    }
}

bool BagBO::addBag(BagKind kind, int64_t id, double count) {
    auto points = static_cast<int64_t>(count);
    switch (kind) {
    case BAG_KIND_COIN: return count < 0 ? UserInfo::reduceCoin(-count) : UserInfo::addCoin(count);
    case BAG_KIND_INGOT: return count < 0 ? UserInfo::reduceIngot(-count) : UserInfo::addIngot(count);
    case BAG_KIND_PARTY_COIN:
        return count < 0 ? UserInfo::reducePartyCoin(-count) : UserInfo::addPartyCoin(count);
    case BAG_KIND_ARENA_COIN:
        return count < 0 ? UserInfo::reduceArenaCoin(-count) : UserInfo::addArenaCoin(count);
    case BAG_KIND_TOWER_COIN:
        return count < 0 ? UserInfo::reduceTowerCoin(-count) : UserInfo::addTowerCoin(count);
    case BAG_KIND_ACTION: return count < 0 ? UserInfo::reducePower(-points) : UserInfo::addPower(points, true);
    case BAG_KIND_VIGOR: return count < 0 ? UserBO::reduceVigor(-points) : UserBO::addVigor(points, true);
    case BAG_KIND_EXP: return count >= 0 && (UserInfo::addExp(points), true);
    case BAG_KIND_HERO: return UserData::recruitHero(id);
    case BAG_KIND_NONE: return false;
    default: return addItem(kind, id, count);
    }
}

double BagBO::count(BagKind kind, int64_t id) {
    const Lord& lord = session<Lord>();
    switch (kind) {
    case BAG_KIND_COIN: return lord.coin;
    case BAG_KIND_INGOT: return lord.ingot;
    case BAG_KIND_PARTY_COIN: return lord.partyCoin;
    case BAG_KIND_ARENA_COIN: return lord.arenaCoin.value_or(0);
    case BAG_KIND_TOWER_COIN: return lord.towerCoin.value_or(0);
    default: break;
    }
    const Award* stack = session<Bag>().find(kind, id);
    return stack ? stack->count : 0;
}

std::vector<Award> BagBO::getBagsByKind(BagKind kind) {
    std::vector<Award> stacks;
    for (const Award& stack : session<Bag>().stacks)
        if (stack.kind == kind) stacks.push_back(stack);
    return stacks;
}

std::vector<Award> BagBO::getNoUsePropInBag() {
    std::vector<Award> stacks = getBagsByKind(BAG_KIND_XIAOHAOPIN);
    std::erase_if(stacks, [](const Award& stack) {
        return stack.id == PROP_ID_INVALID || stack.id == PROP_ID_SCORE ||
               PropDM::getPropData(stack.id)["propType"] != PROP_TYPE_MONEY_NOTE;
    });
    return stacks;
}

double BagBO::getBagsPrice(const std::vector<Award>& items) {
    double coins = 0;
    for (const Award& item : items) coins += describeItem(item.kind, item.id).price * item.count;
    return coins;
}

ItemInfo BagBO::getItemInfo(BagKind kind, int64_t id) {
    ItemInfo info = describeItem(kind, id);
    info.count = count(kind, id);
    return info;
}

ItemWay BagBO::getItemWay(BagKind kind, int64_t id) {
    ItemWay way;
    if (kind == BAG_KIND_CAILIAO || kind == BAG_KIND_PIECE) {
        way.recipe = MetaDM::getMergeTable(id);
        if (way.recipe.empty()) way.stages = MetaDM::getDropWay(id);
    }
    if (kind == BAG_KIND_XIAOHAOPIN) way.stages = PropDM::getDropWay();
    if (kind == BAG_KIND_YUANSHEN) way.stages = MetaDM::getSoulDropWay(id);
    return way;
}

void BagBO::asynMergeMeta(int64_t metaId, Listener<> done) {
    ManagerRequest::requestMergeMeta(done, resynchronise, metaId);
}

void BagBO::resynchronise(int64_t refusal) {
    Doors::open("Toast", errorText(refusal));
    ManagerRequest::requestHeroAndBagData([] {
        // After a lost answer he is told to go by what is shown.
        if (NotificationData::getData(RefusedEvent)["mayBeDone"].toBool()) return;
        UIDirector::clearLevelUI(UIDirector::UI_LEVEL_MIN);
        UIDirector::clearLevelUI(UIDirector::UI_LEVEL_SECOND);
    });
}

void BagBO::asynSellItem(const std::vector<Award>& items, Listener<> done) {
    Value sells = Value::list();
    for (const Award& item : items)
        sells.push(Value::record({{"itemType", item.kind}, {"itemId", item.id}, {"itemCount", item.count}}));
    ManagerRequest::requesSellItem(done, sells);
}

void BagBO::asynUseItem(int64_t id, int count, Listener<> done) {
    switch (PropDM::getPropData(id)["propType"].toInt()) {
    case PROP_TYPE_PRIZE_BAG: return ManagerRequest::requestUseBox(done, id, count);
    case PROP_TYPE_POWER_BAG: return ManagerRequest::requestUsePowerItem(done, id);
    case PROP_TYPE_SKILL_STONE:
    case PROP_TYPE_VIGOR: return ManagerRequest::requestUseItem(done, {{0, count}}, id);
    default: return;
    }
}
