#pragma once

#include "engine/Geometry.h"
#include "gamedata/BagKind.h"
#include "gamedata/campaign/TriggerDM.h"
#include "protocol/Listener.h"

#include <optional>
#include <vector>

/// What the player comes across after fights and patrols: chests, packages for sale, heroes for hire. Each
/// waits for some time only.
namespace TriggerBo {

inline constexpr double openChestDoubleNeed = 20; ///< ingots for twice a gold chest's content
inline constexpr int64_t goldChestCd = 3600;      ///< seconds before it vanishes, a gold chest opens
inline constexpr double ingnoreCoin = 5000;       ///< coins for passing by

/// Applies answers; once, at the start of the program.
void connect();

struct Encounter {
    Value keyId;
    int64_t triggerId = 0;
    std::optional<int64_t> disappear = {}; ///< seconds left; absent: it stays
};
/// Those that are still there.
std::vector<Encounter> getShowTriggerList();
/// Fetches them and shows their screen.
void getTriggerList();

/// One thing that an encounter offers; of three silver chests one each.
struct Offer {
    Award award = {};
    double price = 0; ///< ingots, for what is on sale
    bool taken = false;
};
void asynTriggerDetail(const Value& keyId, Listener<const std::vector<Offer>&> done);
/// Of the encounter asked for last.
const std::vector<Offer>& getTriggerDetail();
/// What the next silver chest costs, in ingots.
double open3ChestNeed();

enum Choice : int { Accept = 1, AcceptDouble = 2, Ignore = 3 };
/// `offer` counts from 0. Books what it costs and brings; calls with whether the encounter is over.
void triggerAccept(const Value& keyId, Choice choice, int offer, Listener<bool> done);

/// Something may happen after so many fights; then its sign flies to `target`.
void triggerEvent(int fights, Vec2 target);
void showNewTrigger(int64_t triggerId, Vec2 target);

} // namespace TriggerBo
