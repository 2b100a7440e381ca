#include "player/BagBO.h"

#include "gamedata/Within.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/items/GemDM.h"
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

std::string_view changeEvent(BagKind kind) {
    switch (kind) {
    case BAG_KIND_CAILIAO: return MaterialEvent;
    case BAG_KIND_XIAOHAOPIN: return PropEvent;
    case BAG_KIND_YUANSHEN: return YuanShenEvent;
    case BAG_KIND_PIECE: return PieceEvent;
    case BAG_KIND_GEM: return GemEvent;
    case BAG_KIND_GEM_HANDBOOK: return GemModelEvent;
    case BAG_KIND_GEM_CREAM: return GemCreamEvent;
    default: return {};
    }
}

void tellChange(BagKind kind, int64_t id) {
    NotificationData::notify(changeEvent(kind), Value::record({{"bagKind", kind}, {"bagId", id}}));
}

bool addStack(BagKind kind, int64_t id, double count) {
    if (id <= 0 || count <= 0) return false;
    Bag& bag = session<Bag>();
    if (Award* stack = bag.find(kind, id))
        stack->count = std::max(stack->count, std::min(stack->count + count, StackLimit));
    else
        bag.stacks.push_back({kind, id, count});
    tellChange(kind, id);
    return true;
}

bool reduceStack(BagKind kind, int64_t id, double count) {
    Bag& bag = session<Bag>();
    Award* stack = bag.find(kind, id);
    if (!stack || stack->count < count) return false;
    stack->count -= count;
    if (stack->count <= 0) bag.stacks.erase(bag.stacks.begin() + (stack - bag.stacks.data()));
    tellChange(kind, id);
    return true;
}

bool addItem(BagKind kind, int64_t id, double count) {
    UserInfo::report(count < 0 ? "useProp" : "getProp", {{"propId", id}, {"count", count}});
    return count < 0 ? reduceStack(kind, id, -count) : addStack(kind, id, count);
}

/// One event a kind tells that all of it may have changed: hundreds of stacks come at once.
void readBag(Request& answer) {
    std::vector<Award> stacks;
    for (const Value& item : answer.data.items()) {
        Award stack{convertServerOrDBTypeToLocal(item["itemType"].toInt()), item["itemId"].toInt(),
                    amountOf(item["itemCount"])};
        if (!changeEvent(stack.kind).empty() && stack.id > 0 && stack.count > 0) stacks.push_back(stack);
    }
    session<Bag>().stacks = mergeAwards(stacks);
    for (BagKind kind : {BAG_KIND_CAILIAO, BAG_KIND_XIAOHAOPIN, BAG_KIND_YUANSHEN, BAG_KIND_PIECE, BAG_KIND_GEM,
                         BAG_KIND_GEM_HANDBOOK, BAG_KIND_GEM_CREAM})
        tellChange(kind, 0);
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
    for (const Value& item : sale.param["sells"].items())
        sold.push_back({convertServerOrDBTypeToLocal(item["itemType"].toInt()), item["itemId"].toInt(),
                        amountOf(item["itemCount"])});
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
    case PROP_TYPE_EXP_MEDIC:
        UserData::heroAddExp(heroId, effect);
        return NotificationData::notify(HeroExpUpdateEvent, Value::record({{"heroId", heroId}}));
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

ItemInfo metaInfo(int64_t id) {
    Table::Row row = MetaDM::getMetaData(id);
    if (!row) return {};
    // A model has no picture as a material.
    std::string picture = row["asset"].toText();
    return {.asset = picture.empty() ? "" : "image/items/material/" + picture + ".jpg",
            .name = row["metaName"].toText(),
            .desc = row["descs"].toText(),
            .quality = row["quality"].toInt32(),
            .price = row["price"].toReal(),
            .isShenBing = row["isSpChip"] == 1};
}

ItemInfo gemInfo(const Gem* gem) {
    if (!gem) return {};
    return {.asset = "image/gem/gem_" + std::to_string(gem->asset) + ".png",
            .name = gem->gemName,
            .desc = gem->desc,
            .quality = gem->quality,
            .star = gem->star};
}

/// A model looks like the gem that can be made of it.
ItemInfo gemModelInfo(int64_t id) {
    ItemInfo info = metaInfo(id);
    if (auto model = GemDM::getGemModelByModelId(id)) info.asset = gemInfo(model->gem).asset;
    return info;
}

ItemInfo propInfo(int64_t id) {
    Table::Row row = PropDM::getPropData(id);
    // The server may know more of them than the tables.
    constexpr double UnknownPrice = 100;
    if (!row)
        return {.asset = "image/items/prop/prop_1.png",
                .name = "prop name",
                .desc = "prop desc",
                .price = UnknownPrice};
    return {.asset = "image/items/prop/" + row["asset"].toText() + ".png",
            .name = row["propName"].toText(),
            .desc = row["descs"].toText(),
            .price = row["sellPrice"].toReal()};
}

ItemInfo soulInfo(int64_t heroId) {
    const HeroKind& hero = heroKind(heroId);
    if (hero.heroId == 0) return {};
    constexpr double SoulPrice = 4000;
    return {.asset = "image/head/hero/r_" + hero.asset + ".png",
            .name = text("HeroText", 84) + hero.heroName + ")",
            .desc = fill(text("HeroText", 85),
                         {HeroDM::getUpgradeYuanshenNum(0, hero.defaltStar), hero.heroName, hero.heroName}),
            .quality = hero.defaltStar,
            .price = SoulPrice,
            .grade = hero.grade};
}

ItemInfo infoOf(BagKind kind, int64_t id) {
    auto common = [](const char* picture, const char* table, int words) {
        return ItemInfo{.asset = std::string("image/common/") + picture, .name = text(table, words)};
    };
    switch (kind) {
    case BAG_KIND_CAILIAO:
    case BAG_KIND_PIECE:
    case BAG_KIND_GEM_CREAM: return metaInfo(id);
    case BAG_KIND_GEM_HANDBOOK: return gemModelInfo(id);
    case BAG_KIND_GEM: return gemInfo(GemDM::getGemByKeyId(id));
    case BAG_KIND_XIAOHAOPIN: return propInfo(id);
    case BAG_KIND_YUANSHEN: return soulInfo(id);
    case BAG_KIND_HERO: return {.asset = "image/items/material/longlin.png", .name = heroKind(id).heroName};
    case BAG_KIND_COIN: return common("icon_coin.png", "FundText", 36);
    case BAG_KIND_INGOT: return common("icon_ingot.png", "FundText", 37);
    case BAG_KIND_EXP: return common("label_exp.png", "Activity7DaysText", 17);
    case BAG_KIND_ACTION: return common("icon_action.png", "GangText", 181);
    case BAG_KIND_TOWER_COIN: return common("icon_coin_tower.png", "Activity7DaysText", 14);
    case BAG_KIND_PARTY_COIN: return common("icon_coin_party.png", "Activity7DaysText", 15);
    case BAG_KIND_ARENA_COIN: return common("icon_coin_arena.png", "Activity7DaysText", 16);
    case BAG_KIND_VIGOR: return common("icon_vigor.png", "Activity7DaysText", 22);
    case BAG_KIND_NONE: break;
    }
    return {};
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
    for (const Award& item : items) coins += infoOf(item.kind, item.id).price * item.count;
    return coins;
}

ItemInfo BagBO::getItemInfo(BagKind kind, int64_t id) {
    ItemInfo info = infoOf(kind, id);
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
    ManagerRequest::requestMergeMeta(
        done, [](int64_t) { resynchronise(); }, metaId);
}

void BagBO::resynchronise() {
    ManagerRequest::requestHeroAndBagData([] {
        UIDirector::clearLevelUI(UIDirector::UI_LEVEL_MIN);
        UIDirector::clearLevelUI(UIDirector::UI_LEVEL_SECOND);
    });
}

void BagBO::asynSellItem(const std::vector<Award>& items, Listener<> done) {
    Value sells = Value::list();
    for (const Award& item : items)
        sells.push(Value::record({{"itemType", item.kind}, {"itemId", item.id}, {"itemCount", item.count}}));
    ManagerRequest::requesSellItem({[done](Request&) { done(); }}, sells);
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
