#pragma once

#include "protocol/Lineup.h"
#include "protocol/Listener.h"

/// Raids on the gang's grain, and the bosses that it calls.
namespace ManagerRequest {

void requestGetPartyCapture(Listener<> listener, int64_t captureId);
void requestBeginPartyCapture(Listener<> listener, int64_t captureId, int64_t captureIndex);
void requestEndPartyCapture(Listener<> listener, Listener<int64_t> errorListener, int64_t captureId,
                            int64_t captureIndex, int64_t star, const Lineup& heros);
void requestGetCaptureBoss(Listener<> listener, bool mask = true);
void requestCallCaptureBoss(Listener<> listener, int64_t bossId);
void requestGetCaptureHeroList(Listener<> listener, int64_t bossId, int64_t employType);
void requestBeginCaptureBoss(Listener<> listener, int64_t bossId, const Lineup& heros);
void requestEndCaptureBoss(Listener<> listener, Listener<int64_t> errorListener, int64_t bossId, int64_t bossHp,
                           int64_t star, const Lineup& heros);
void requestResetCaptureBossCount(Listener<> listener, int64_t bossId);
void requestGetPartyBossRank(Listener<> listener, int64_t bossId);
void requestGetServerBossRank(Listener<> listener, int64_t bossId);
void requestGetPartySpeedRank(Listener<> listener, int64_t bossId);
void requestGetCaptureBossAward(Listener<> listener, int64_t bossId, int64_t index);
void requestGetCaptureBossAwardList(Listener<> listener);

} // namespace ManagerRequest
