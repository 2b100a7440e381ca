#include "player/shops/ShopBO.h"

#include "gamedata/CostDM.h"
#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "protocol/requests/ShopRequests.h"
#include "shell/Countdown.h"
#include "shell/Doors.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>
#include <map>

namespace {

struct Shop {
    std::vector<ShopSlot> slots;
    int refreshCount = 0;
    bool operator==(const Shop&) const = default;
};

struct Shops {
    std::map<ShopType, Shop> byType;
    Countdown blackMarket;
};

/// Nobody buys or refreshes more often.
constexpr int ManyTimes = 1000000;

Shop& shop(ShopType type) {
    return session<Shops>().byType[type];
}

ShopType typeOf(const Request& request) {
    return static_cast<ShopType>(request.param["type"].toInt32());
}

BagKind currencyOf(const Value& code) {
    switch (code.toInt()) {
    case 1: return BAG_KIND_COIN;
    case 2: return BAG_KIND_INGOT;
    case 3: return BAG_KIND_TOWER_COIN;
    case 4: return BAG_KIND_ARENA_COIN;
    case 5: return BAG_KIND_PARTY_COIN;
    default: return BAG_KIND_NONE;
    }
}

/// [kind, id, count, currency, price, bought]
ShopSlot readSlot(const Value& cells, int64_t index) {
    return {.index = index,
            .goods = {static_cast<BagKind>(cells[0].toInt32()), cells[1].toInt(), amountOf(cells[2])},
            .currency = currencyOf(cells[3]),
            .price = amountOf(cells[4]),
            .bought = within(cells[5], 0, ManyTimes)};
}

/// [index, itemType, id, count, limit, currency, full price, discount, hot, bought, category, vip, end]
ShopSlot readVarietySlot(const Value& cells) {
    constexpr int FullPrice = 100;
    auto number = [&cells](int cell) { return within(cells[cell], 0, ManyTimes); };
    int percent = cells[7] ? number(7) : FullPrice;
    ShopSlot slot{
        .index = cells[0].toInt(),
        .goods = {convertServerOrDBTypeToLocal(cells[1].toInt()), cells[2].toInt(), amountOf(cells[3])},
        .currency = currencyOf(cells[5]),
        .price = amountOf(cells[6]) * percent / 100,
        .bought = number(9),
        .limit = number(4),
        .discount = percent,
        .hot = number(8) == 1,
        .category = number(10),
        .vip = VipDM::readLevel(cells[11])};
    if (cells[12]) slot.endTime = within<int64_t>(cells[12], 0, INT32_MAX);
    return slot;
}

std::vector<ShopSlot> readSlots(ShopType type, const Value& slots) {
    std::vector<ShopSlot> goods;
    if (type == ShopType::Variety)
        for (const char* part : {"s", "n"})
            for (const Value& cells : slots[part].items()) goods.push_back(readVarietySlot(cells));
    else
        for (const Value& cells : slots.items())
            goods.push_back(readSlot(cells, static_cast<int64_t>(goods.size())));
    return goods;
}

/// Whoever shows the goods of before must follow.
void stock(ShopType type, Shop goods) {
    bool same = shop(type) == goods;
    shop(type) = std::move(goods);
    NotificationData::notify(ShopGoodsEvent,
                             Value::record({{"type", static_cast<int64_t>(type)}, {"same", same}}));
}

void closeBlackMarket() {
    if (!ShopBO::isBlackMarketOpenForGood()) stock(ShopType::Black, {});
}

void readShop(Request& answer) {
    stock(typeOf(answer), {.slots = readSlots(typeOf(answer), answer.data["slots"]),
                           .refreshCount = within(answer.data["refreshCount"], 0, ManyTimes)});
    if (typeOf(answer) != ShopType::Black || !answer.data["leftTime"]) return;
    Countdown& open = session<Shops>().blackMarket;
    auto left = within<int64_t>(answer.data["leftTime"], 0, INT32_MAX);
    // It may also close before its time.
    if (left > 0 || open.running()) open.start(left, closeBlackMarket);
}

/// The tower's and the arena's coins are told at their gates. Before that only the server can say whether there
/// are enough, as it can of money that isn't known here.
bool isCounted(BagKind money) {
    const Lord& lord = session<Lord>();
    return money == BAG_KIND_TOWER_COIN   ? lord.towerCoin.has_value()
           : money == BAG_KIND_ARENA_COIN ? lord.arenaCoin.has_value()
                                          : money != BAG_KIND_NONE;
}

void tellSpending(BagKind currency, const std::string& label, double count, double price) {
    if (currency == BAG_KIND_INGOT)
        TKGame::onPurchase(label, static_cast<int64_t>(count), price);
    else
        TKGame::onEvnt(currency == BAG_KIND_COIN         ? "useCoin"
                       : currency == BAG_KIND_TOWER_COIN ? "towerShopBuy"
                       : currency == BAG_KIND_ARENA_COIN ? "arenaShopBuy"
                                                         : "gangShopBuy",
                       Value::record({{"type", label}, {"count", price}}));
}

void applyPurchase(Request& purchase) {
    auto& slots = shop(typeOf(purchase)).slots;
    auto slot = std::find_if(slots.begin(), slots.end(), [&purchase](const ShopSlot& each) {
        return purchase.param["index"] == each.index;
    });
    if (slot == slots.end()) return;
    ++slot->bought;
    BagBO::addBag(slot->currency, 0, -slot->price);
    bool variety = typeOf(purchase) == ShopType::Variety;
    std::string name = BagBO::getItemInfo(slot->goods.kind, slot->goods.id).name;
    tellSpending(slot->currency, text("TKText", variety ? 15 : 12) + name, slot->goods.count, slot->price);
    Granted granted = BagBO::grant({slot->goods});
    // The other shops show on the shelf that it was sold.
    if (!variety) granted.items.clear();
    BagBO::show(granted);
}

void applyRefresh(Request& refresh) {
    ShopType type = typeOf(refresh);
    double price = ShopBO::refreshNeed(type).value_or(0);
    BagBO::addBag(ShopBO::refreshCurrency(type), 0, -price);
    stock(type, {.slots = readSlots(type, refresh.data["slots"]), .refreshCount = shop(type).refreshCount + 1});
    switch (type) {
    case ShopType::Tower: return UserInfo::report("towerShopRefresh", {{"count", price}});
    case ShopType::Arena: return UserInfo::report("arenaShopRefresh", {{"count", price}});
    case ShopType::Gang: return UserInfo::report("gangShopRefresh", {{"count", price}});
    default: return TKGame::onPurchase(text("TKText", 33), 1, price);
    }
}

} // namespace

std::optional<int64_t> ShopSlot::getLeftTime() const {
    if (!endTime) return {};
    return std::max<int64_t>(0, *endTime - ManagerTimer::getCurGameTIme());
}

void ShopBO::connect() {
    Request::onAnswer("getShop", readShop);
    Request::onAnswer("buyInShop", applyPurchase);
    Request::onAnswer("refreshShop", applyRefresh);
}

void ShopBO::asynGetShop(ShopType type, Listener<> done) {
    ManagerRequest::requestGetShop(static_cast<int64_t>(type), done);
}

void ShopBO::asynBuyInShop(ShopType type, const ShopSlot& slot, Listener<> done) {
    auto refused = [type](int64_t code) {
        constexpr int64_t BoughtAlready = 232, GoodsChanged = 336, SoldOut = 337, OfferOver = 343;
        Doors::open("Toast", errorText(code));
        if (code == BoughtAlready || code == GoodsChanged || code == SoldOut || code == OfferOver)
            asynGetShop(type, {});
    };
    ManagerRequest::requestBuyInShop(static_cast<int64_t>(type), slot.index, done, refused);
}

void ShopBO::asynRefreshShop(ShopType type) {
    ManagerRequest::requestRefreshShop(static_cast<int64_t>(type), {});
}

const std::vector<ShopSlot>& ShopBO::getSlots(ShopType type) {
    return shop(type).slots;
}

std::vector<ShopSlot> ShopBO::getDataByIndex(int tab) {
    constexpr int HotTab = 1;
    std::vector<ShopSlot> slots = getSlots(ShopType::Variety);
    std::erase_if(slots,
                  [tab](const ShopSlot& slot) { return tab == HotTab ? !slot.hot : slot.category != tab - 1; });
    return slots;
}

ShopBO::Refusal ShopBO::whyNot(const ShopSlot& slot) {
    if (session<Lord>().vip < slot.vip) return Refusal::Vip;
    if (slot.isSoldOut()) return Refusal::SoldOut;
    if (slot.getLeftTime() == 0) return Refusal::TooLate;
    bool tooDear = isCounted(slot.currency) && BagBO::count(slot.currency) < slot.price;
    return tooDear ? Refusal::TooDear : Refusal::None;
}

std::string ShopBO::inWords(Refusal why, const ShopSlot& slot) {
    auto words = [](int key) { return text("ShopText", key); };
    switch (why) {
    case Refusal::None: return {};
    case Refusal::Vip: return fill(words(46), {slot.vip});
    case Refusal::SoldOut: return words(slot.category > 0 ? 44 : 10);
    case Refusal::TooLate: return words(49);
    case Refusal::TooDear: break;
    }
    switch (slot.currency) {
    case BAG_KIND_COIN: return words(12);
    case BAG_KIND_INGOT: return words(11);
    case BAG_KIND_TOWER_COIN: return words(20);
    case BAG_KIND_ARENA_COIN: return words(32);
    default: return words(31);
    }
}

std::string ShopBO::convertSecondToHour(int64_t seconds) {
    constexpr int64_t Day = 86400;
    if (seconds < 2 * Day) return ManagerTimer::format(seconds);
    return fill(text("ShopText", 45), {seconds / Day + 1});
}

int ShopBO::getRefreshCount(ShopType type) {
    return shop(type).refreshCount;
}

std::optional<double> ShopBO::refreshNeed(ShopType type) {
    constexpr int LastPrice = 100;
    auto price = [&](CostType cost) { return CostDM::price(cost, getRefreshCount(type) + 1, LastPrice); };
    switch (type) {
    case ShopType::Mystical: return price(COST_TYPE_MYSTICAL_SHOP);
    case ShopType::Black: return price(COST_TYPE_BLACK_SHOP);
    case ShopType::Tower: return price(COST_TYPE_TOWER_SHOP);
    case ShopType::Gang: return price(COST_TYPE_GANG_SHOP);
    case ShopType::Arena: return price(COST_TYPE_ARENA_SHOP);
    default: return {};
    }
}

BagKind ShopBO::refreshCurrency(ShopType type) {
    switch (type) {
    case ShopType::Tower: return BAG_KIND_TOWER_COIN;
    case ShopType::Gang: return BAG_KIND_PARTY_COIN;
    case ShopType::Arena: return BAG_KIND_ARENA_COIN;
    default: return BAG_KIND_INGOT;
    }
}

bool ShopBO::isBlackMarketOpen() {
    return !getSlots(ShopType::Black).empty() || isBlackMarketOpenForGood();
}

bool ShopBO::isBlackMarketOpenForGood() {
    return session<Lord>().vip >= VipDM::firstWith("unlockBlackMarket");
}

int64_t ShopBO::getBlackShopCd() {
    return session<Shops>().blackMarket.left();
}
