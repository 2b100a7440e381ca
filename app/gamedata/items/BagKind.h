#pragma once

#include <cstdint>
#include <string>
#include <vector>

class Value;

/// Everything that can be gained or spent.
enum BagKind : int {
    BAG_KIND_NONE = 0,
    BAG_KIND_CAILIAO = 1,    ///< material
    BAG_KIND_XIAOHAOPIN = 2, ///< consumable
    BAG_KIND_YUANSHEN = 3,   ///< souls, by hero id
    BAG_KIND_PIECE = 4,
    BAG_KIND_COIN = 5,
    BAG_KIND_INGOT = 6,
    BAG_KIND_HERO = 7,
    BAG_KIND_EXP = 8,    ///< the lord's experience
    BAG_KIND_ACTION = 9, ///< power
    BAG_KIND_TOWER_COIN = 10,
    BAG_KIND_PARTY_COIN = 11,
    BAG_KIND_ARENA_COIN = 12,
    BAG_KIND_GEM = 13,          ///< by gem key
    BAG_KIND_GEM_HANDBOOK = 14, ///< gem model
    BAG_KIND_GEM_CREAM = 15,
    BAG_KIND_VIGOR = 16,
};

/// The server's and the tables' own numbers for the same things; they differ from the bag kinds at tower coin.
enum ItemType : int {
    ITEM_TYPE_MATERIAL = 1,
    ITEM_TYPE_PROP = 2,
    ITEM_TYPE_YUANSHEN = 3,
    ITEM_TYPE_PIECE = 4,
    ITEM_TYPE_COIN = 5,
    ITEM_TYPE_INGOT = 6,
    ITEM_TYPE_HERO = 7,
    ITEM_TYPE_TOWER_COIN = 8,
    ITEM_TYPE_PARTY_COIN = 11,
    ITEM_TYPE_ARENA_COIN = 12,
    ITEM_TYPE_GEM = 13,
    ITEM_TYPE_GEM_HANDBOOK = 14,
    ITEM_TYPE_GEM_CREAM = 15,
};

/// `BAG_KIND_NONE` for a number that is no item type.
BagKind convertServerOrDBTypeToLocal(int64_t itemType);

/// A reward, or a cost when the count is negative. Money may have a fraction.
struct Award {
    BagKind kind = BAG_KIND_NONE;
    int64_t id = 0;
    double count = 0;
    bool operator==(const Award&) const = default;
};

/// Reads a list of [itemType, itemId, count] or {type, item, count}, as answers and table cells carry rewards
/// and costs. What this client's tables don't know yet is among them: it is there to be claimed.
std::vector<Award> parseServerOrDBBagData(const Value& list);
/// The same where the types are bag kinds, as in the prizes of events and encounters.
std::vector<Award> parseBagData(const Value& list);

/// One award for each thing, in the order in which they first come.
std::vector<Award> mergeAwards(const std::vector<Award>& awards);

/// As records {kind, id, count}, in which they go through a door to the prize box; and back.
Value awardRecords(const std::vector<Award>& awards);
std::vector<Award> readAwardRecords(const Value& records);
