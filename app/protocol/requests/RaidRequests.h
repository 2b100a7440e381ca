#pragma once

#include "protocol/Lineup.h"
#include "protocol/Request.h"

/// Sieges of cities together with the gang.
namespace ManagerRequest {

void requestBeginGangCombat(Listener<> listener, int64_t combatId);
void requestCombatHp(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId, int64_t group);
void requestEndGangCombat(Listener<> listener, Listener<int64_t> errorListener, int64_t result,
                          int64_t combatId, int64_t group, const Lives& enemy);
void requestGetRaidData(Listener<> listener, int64_t raidId, bool hasShade = true);
void requestPrepareGangCombat(Listener<Request&> listener, int64_t combatId);
void requestGetCombatData(Listener<> listener, int64_t combatId);
void requestGetRaidRank(Listener<> listener, int64_t raidId);
void requestGetCombatRank(Listener<> listener, int64_t combatId);
void requestGetCombatRankAll(Listener<> listener, int64_t combatId);
void requestGetCombatRankAllHero(Listener<> listener, int64_t combatId, int64_t lordId);
void requestRefreshGangCombatBuff(Listener<Request&> listener, int64_t type);
void requestGetRewardApply(Listener<> listener, int64_t raidId);
/// State 1 applies for an item, in place of the old one, 0 withdraws.
void requestGangRewardApply(Listener<Request&> listener, int64_t raidId, int64_t type, int64_t item,
                            int64_t state, int64_t oldType, int64_t oldItem);
void requestMasterAllotReward(Listener<Request&> listener, int64_t type, int64_t item, int64_t lordId);
void requestGetRaidStatus(Listener<> listener);
void requestGetRaidAllotHis(Listener<> listener);
void requestOpenGangRaid(Listener<Request&> listener, int64_t sectionId, int64_t type);

} // namespace ManagerRequest
