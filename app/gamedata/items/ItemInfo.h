#pragma once

#include "gamedata/items/BagKind.h"

#include <string>

/// What is known of an item, of whatever kind.
struct ItemInfo {
    std::string asset = {}; ///< its picture
    std::string name = {};
    std::string desc = {};
    int quality = 0;
    double price = 0;        ///< coins for one when sold; 0: not for sale
    double count = 0;        ///< how many the player holds, when `BagBO` tells of it
    int star = 0;            ///< of gems
    int grade = 0;           ///< of souls: the hero's
    bool isShenBing = false; ///< belongs to a divine weapon
};

/// As the tables and texts have it.
ItemInfo describeItem(BagKind kind, int64_t id);
