#pragma once

#include "protocol/Lineup.h"
#include "protocol/Request.h"

/// Stages of the campaign, and encounters on the way.
namespace ManagerRequest {

void requestBeginCombat(Listener<> listener, int64_t combatId);
void requestEndCombat(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId, int64_t star);
void requestBeginElite(Listener<> listener, int64_t combatId);
void requestEndElite(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId, int64_t star);
void requestResetElite(Listener<> listener, int64_t combatId);
void requestBeginPurgatory(Listener<> listener, int64_t combatId);
void requestEndPurgatory(Listener<> listener, Listener<int64_t> errorListener, int64_t combatId, int64_t star,
                         const Lineup& heros);
void requestResetPurgatory(Listener<> listener, int64_t combatId);
void requestGetCombatAward(Listener<> listener, int64_t type, int64_t combatId);
void requestWipeCombat(Listener<> listener, int64_t combatId, int64_t wipeCount);
void requestWipeElite(Listener<> listener, int64_t combatId, int64_t wipeCount);
void requestWipePurgatory(Listener<> listener, int64_t combatId, int64_t wipeCount);
void requestTriggerList(Listener<> listener);
void requestTriggerDetail(Listener<> listener, const Value& keyId);
void requestTriggerAccept(Listener<> listener, Listener<int64_t> errorListener, const Value& keyId,
                          int64_t accept, int64_t index);
void requestTriggerEvent(Listener<> listener, int64_t module, int64_t param);

} // namespace ManagerRequest
