#pragma once

#include <cstdint>
#include <string>

enum TriggerType : int {
    TRIGGER_TYPE_BAOXIANG = 1,  ///< a gold chest
    TRIGGER_TYPE_3BAOXIANG = 2, ///< three silver chests
    TRIGGER_TYPE_SHOP = 3,      ///< a package for sale
    TRIGGER_TYPE_HERO = 4,      ///< a hero who wants to be hired
};

/// What the player may come across on the way.
namespace TriggerDM {

struct Trigger {
    std::string name;
    int type = 0; ///< 0: there is no such encounter
    std::string desc;
};
Trigger getDataById(int64_t triggerId);

} // namespace TriggerDM
