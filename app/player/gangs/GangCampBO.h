#pragma once

#include "player/gangs/Gang.h"

#include <cstdint>
#include <vector>

/// The gang's camp: heroes stand guard there for coins, and members can hire them. They are sent and called
/// back through `ManagerRequest` alone; `session<Gang>()` follows each answer, and so does the player's purse.
namespace GangCampBO {

/// Applies answers; once, at the start of the program.
void connect();

/// The player's places there, as many as his VIP level gives.
const std::vector<CampSlot>& getCamp();
/// His heroes that aren't there.
std::vector<int64_t> getHeroCanUp();

} // namespace GangCampBO
