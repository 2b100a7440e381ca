#pragma once

#include "tables/Table.h"

#include <vector>

/// What consumables are for.
enum PropType : int {
    PROP_TYPE_EXP_MEDIC = 1,  ///< experience for a hero
    PROP_TYPE_MONEY_NOTE = 2, ///< only to be sold
    PROP_TYPE_GEM_CREAM = 3,
    PROP_TYPE_PRIZE_BAG = 5,
    PROP_TYPE_POWER_BAG = 8,
    PROP_TYPE_SKILL_STONE = 11,
    PROP_TYPE_PURIFY_STONE = 12,
    PROP_TYPE_VIGOR = 20,
};

/// Consumables that rules ask for by name.
enum PropId : int {
    PROP_ID_INVALID = 1,
    PROP_ID_FUMO_STONE = 12, ///< for imbuing
    PROP_ID_TAX = 13,        ///< one for each sweep of a stage
    PROP_ID_DESTINY_STONE = 14,
    PROP_ID_SKILL_STONE = 15,
    PROP_ID_PURIFY_STONE_GREEN = 16, ///< for refining
    PROP_ID_PURIFY_STONE_BLUE = 1602,
    PROP_ID_PURIFY_STONE_PURPLE = 1603,
    PROP_ID_PURIFY_STONE_GOLD = 1604,
    PROP_ID_TRAIN_QINGLONG = 1001, ///< the pills for the five trained values
    PROP_ID_TRAIN_BAIHU = 1002,
    PROP_ID_TRAIN_ZHUQUE = 1003,
    PROP_ID_TRAIN_XUANWU = 1004,
    PROP_ID_TRAIN_QILIN = 1005,
    PROP_ID_SCORE = 3001,
};

/// Consumables.
namespace PropDM {

/// As many can be used at once.
inline constexpr int PROP_SELL_BOX_MAX_NUM = 100;

/// With `propName`, `propType`, `effect` (what one gives), `sellPrice`, `descs` and `asset`.
Table::Row getPropData(int64_t id);
std::vector<Table::Row> getNoUsePropTable(PropType type);
/// The stages that are shown as its source.
const std::vector<int64_t>& getDropWay();

} // namespace PropDM
