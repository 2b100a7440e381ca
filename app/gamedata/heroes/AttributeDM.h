#pragma once

#include "gamedata/heroes/Attribute.h"

#include <string>
#include <string_view>

/// The attribute ids of tables and servers: one for the flat value of an attribute, one for its percents.
namespace AttributeDM {

enum Kind : int { None = 0, Flat = 1, Percent = 2 };

struct Description {
    std::string name; ///< as the player reads it
    Kind kind = None;
    Attribute attribute = Attribute::maxHp;
};
/// An unknown id gives an empty one.
const Description& getAttribute(int64_t id);
/// As the columns of tables are called: "maxHp".
std::string_view getName(Attribute attribute);
/// "40" or "15%".
std::string formatAttriTypeValue(Kind kind, double value);
/// "+40" or "+15%", as the attribute is counted.
std::string formatBonus(int64_t id, double value);

/// Reads a cell such as "[[3,40],[9,5]]", without its empty entries.
AttributeSums parse(const std::string& cell);
void add(AttributeSums& sums, const AttributeSums& more);
void add(Bonuses& bonuses, const AttributeSums& sums);

} // namespace AttributeDM
