#pragma once

#include "engine/services/Value.h"
#include "shell/Owner.h"

#include <functional>
#include <string_view>

/// News of the player's state: who changes something publishes it, who shows it listens.
///
///     NotificationData::notify(TeamLevelEvent, Value::record({{"oldLevel", 4}, {"newLevel", 5}}));
///     NotificationData::bindUpdate(this, TeamLevelEvent, [this] { celebrate(); });
///
/// The last payload of every event is kept until the next login, for whoever asks later.
namespace NotificationData {

void notify(std::string_view event, Value data = {});

/// The listener ends with its owner.
ListenerId bindUpdate(const Owner& owner, std::string_view event, std::function<void()> listener);
ListenerId bindUpdate(const Owner& owner, std::string_view event,
                      std::function<void(const Value& data)> listener);
/// Only for a listener that must end before its owner does.
void unBindUpdate(ListenerId id);

/// The last payload; an empty record before the first, absent after an event without one.
const Value& getData(std::string_view event);

} // namespace NotificationData

// The events by subject, each with the fields of its payload.

inline constexpr std::string_view TeamLevelEvent = "teamLevelEvent";   // oldLevel, newLevel
inline constexpr std::string_view VIPLevelEvent = "vipLevelEvent";     // oldVipLv, newVipLv
inline constexpr std::string_view PowerSpentEvent = "powerSpentEvent"; // count, viewFor, combatId

inline constexpr std::string_view SpentEvent = "spentEvent";       // bagKind (coins or ingots), count
inline constexpr std::string_view SoldEvent = "soldEvent";         // count, in coins
inline constexpr std::string_view RechargeEvent = "rechargeEvent"; // a payment came in

inline constexpr std::string_view HeroesLoadedEvent = "heroesLoadedEvent";
inline constexpr std::string_view HeroJoinedEvent = "heroJoinedEvent"; // heroId
inline constexpr std::string_view EmployHeroEvent = "employHeroEvent";
inline constexpr std::string_view SkillShenJiEvent = "skillShenJiEvent"; // heroId, skillIndex

inline constexpr std::string_view EquipShenJiEvent = "equipShenJiEvent";   // heroId, equipType
inline constexpr std::string_view EquipShenJieEvent = "equipShenJieEvent"; // heroId
inline constexpr std::string_view FuMOEvent = "fuMOEvent";

inline constexpr std::string_view CombatOpenEvent = "combatOpenEvent";
inline constexpr std::string_view EliteOpenEvent = "eliteOpenEvent";
inline constexpr std::string_view PurgatoryOpenEvent = "purgatoryOpenEvent";
inline constexpr std::string_view StageWonEvent = "stageWonEvent"; // viewFor, combatId, heroIds (own ones)
inline constexpr std::string_view ChestOpenedEvent = "chestOpenedEvent"; // of an encounter

inline constexpr std::string_view ArenaRecordEvent = "arenaRecordEvent";   // others have challenged the player
inline constexpr std::string_view ArenaFoughtEvent = "arenaFoughtEvent";   // won
inline constexpr std::string_view MyTreasuresEvent = "myTreasuresEvent";   // the mines came anew
inline constexpr std::string_view TreasureOverEvent = "treasureOverEvent"; // treasureId
inline constexpr std::string_view TreasureChangeLineupEvent = "treasureChangeLineupEvent";

inline constexpr std::string_view GangCreatedEvent = "gangCreatedEvent";
inline constexpr std::string_view PartyApplyEvent = "PartyApplyEvent"; // members or applicants changed
inline constexpr std::string_view PartyBossEvent = "PartyBossEvent";

inline constexpr std::string_view ReloadedEvent = "reloadedEvent"; // a new day, or an answer was lost
inline constexpr std::string_view NewDayEvent = "newDayEvent";     // after everything was loaded anew
inline constexpr std::string_view RefusedEvent = "refusedEvent";   // mayBeDone; of a deed of the player

inline constexpr std::string_view ShopGoodsEvent = "shopGoodsEvent"; // type; same: no others came
inline constexpr std::string_view CardEvent = "cardEvent";           // the month card has ended
inline constexpr std::string_view Vip1AwardEvent = "Vip1AwardEvent";

inline constexpr std::string_view PraiseFameEvent = "praiseFameEvent"; // the hall of fame came anew

inline constexpr std::string_view ShowNewerEvent = "onShowNewer";          // type, combatId, level
inline constexpr std::string_view DestinyNewerEvent = "DestinyNewerEvent"; // a new level
