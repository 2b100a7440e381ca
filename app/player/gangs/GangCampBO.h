#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

/// Somebody has come there or left.
inline constexpr std::string_view GangCampEvent = "gangCampEvent";

/// The gang's camp: heroes stand guard there for coins, and members can hire them. They are sent and called
/// back through `ManagerRequest` alone; `session<Gang>()` follows each answer, and so does the player's purse.
namespace GangCampBO {

/// Applies answers; once, at the start of the program.
void connect();

/// The player's heroes that aren't there.
std::vector<int64_t> getHeroCanUp();

} // namespace GangCampBO
