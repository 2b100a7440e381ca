#pragma once

#include "gamedata/items/BagKind.h"
#include "protocol/Listener.h"

#include <optional>
#include <string>

/// As the server numbers the shops.
enum class ShopType : int {
    Variety = 1,
    Mystical = 2,
    Black = 3, ///< the black market: below a VIP level it is open for some time only
    Tower = 4,
    Gang = 5,
    Arena = 6,
};

/// Something on sale.
struct ShopSlot {
    int64_t index = 0; ///< the server's number for it
    Award goods = {};
    BagKind currency = BAG_KIND_COIN;
    double price = 0;
    int bought = 0;
    int limit = 1; ///< as often it can be bought; 0: without end

    // Only in the variety shop.
    int discount = 100; ///< percent of the full price
    bool hot = false;
    int category = 0;                    ///< 1 to 4
    int vip = 0;                         ///< the VIP level that may buy it
    std::optional<int64_t> endTime = {}; ///< on the game's clock

    bool isSoldOut() const { return limit > 0 && bought >= limit; }
    /// Seconds that it is still on sale; 0: too late. Absent: no hurry.
    std::optional<int64_t> getLeftTime() const;
    bool operator==(const ShopSlot&) const = default;
};

/// The shops: what they sell, and buying it.
namespace ShopBO {

/// Applies answers; once, at the start of the program.
void connect();

void asynGetShop(ShopType type, Listener<> done);
/// In the order of the shop; empty before the first answer.
const std::vector<ShopSlot>& getSlots(ShopType type);
/// One tab of the variety shop: 1 what is hot, 2 to 5 the categories.
std::vector<ShopSlot> getDataByIndex(int tab);
/// Why the player can't buy it now.
enum class Refusal { None, Vip, SoldOut, TooLate, TooDear };
Refusal whyNot(const ShopSlot& slot);
std::string inWords(Refusal why, const ShopSlot& slot);
/// "01:02:05", or from two days on "3天".
std::string convertSecondToHour(int64_t seconds);

/// Pays, and shows what came with it.
void asynBuyInShop(ShopType type, const ShopSlot& slot, Listener<> done);

/// How often the player has paid for new goods today, and what the next time costs. Nothing: it can't be done.
int getRefreshCount(ShopType type);
std::optional<double> refreshNeed(ShopType type);
BagKind refreshCurrency(ShopType type);
void asynRefreshShop(ShopType type);

bool isBlackMarketOpen();
/// From a VIP level on.
bool isBlackMarketOpenForGood();
/// Seconds until it closes for the others.
int64_t getBlackShopCd();

} // namespace ShopBO
