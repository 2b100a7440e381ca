#pragma once

#include "engine/world/Geometry.h"
#include "gamedata/campaign/TriggerDM.h"
#include "player/BagBO.h"

#include <optional>

/// What the player comes across after fights and patrols: chests, packages for sale, heroes for hire. Most of
/// them are there for some time only.
namespace TriggerBo {

inline constexpr int64_t goldChestCd = 3600;      ///< seconds before it vanishes, a gold chest opens
inline constexpr double openChestDoubleNeed = 20; ///< ingots for twice its content
inline constexpr double ingnoreCoin = 5000;       ///< coins for passing by

/// Applies answers; once, at the start of the program.
void connect();

struct Encounter {
    Value keyId;
    int64_t triggerId = 0;
    int type = 0;                        ///< `TriggerType`
    std::optional<int64_t> endTime = {}; ///< on the game's clock; absent: it stays
    bool isOver() const;
    /// Seconds; absent: it stays.
    std::optional<int64_t> getLeftTime() const;
};
/// Those that are still there.
std::vector<Encounter> getShowTriggerList();
/// Asks for them and shows their screen, if there are any.
void getTriggerList();

/// One thing that an encounter offers; three silver chests offer one each.
struct Offer {
    Award award = {};
    double priceCount = 0; ///< ingots, for what is on sale
    bool taken = false;
};
void asynTriggerDetail(const Encounter& encounter, Listener<> done);
/// Of the encounter that was asked for last.
const std::vector<Offer>& getTriggerDetail();

enum Choice : int { TRIGGER_ACCEPT = 1, TRIGGER_ACCEPT_DOUBLE = 2, TRIGGER_IGNORE = 3 };
/// What a choice costs now, in ingots. A silver chest is dearer the fewer are left.
double getPrice(const Encounter& encounter, Choice choice);
struct Taken {
    Granted granted;   ///< for `BagBO::show`
    bool gone = false; ///< the encounter is over
};
/// `index` counts the offers from 0.
void triggerAccept(const Encounter& encounter, Choice choice, int index, Listener<const Taken&> done,
                   Listener<int64_t> refused = {});

/// After so many fights something may turn up: then it shows itself, and flies to its button on the map.
void triggerEvent(int fights);
/// Something has turned up elsewhere, where the button is at that point of the screen.
void showNewTrigger(int64_t triggerId, Vec2 button);

} // namespace TriggerBo
