#pragma once

#include "server/bots/Lords.h"

#include <vector>

/// The gangs of this world that the player didn't found, and who is in them.
namespace Gangs {

enum Limit : int { Anyone = 1, WhomOfficersAccept = 2, Nobody = 3 };

struct Gang {
    int64_t id = 0;
    const char* name = "";
    int64_t icon = 1;
    Limit limit = Anyone; ///< who may join
    int64_t limitLevel = 1;
    int64_t exp = 0;
    const char* declaration = "";
};
const std::vector<Gang>& all();
/// Nothing for a lord who is in none.
const Gang* of(const Lords::Lord& lord);
const Gang* find(const Value& id);
/// The master first, then the others by rank.
std::vector<Lords::Lord> members(const Gang& gang);

/// As they are offered to whoever looks for one.
Value offers();

} // namespace Gangs
