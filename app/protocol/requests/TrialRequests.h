#pragma once

#include "protocol/Lineup.h"
#include "protocol/Request.h"

/// Drills, the trials of the elements, the tower and the manors.
namespace ManagerRequest {

void requestBeginGround(Listener<> listener, int64_t groundId);
void requestEndGroud(Listener<> listener, Listener<int64_t> errorListener, int64_t groundId, int64_t score,
                     const Lineup& heros);
void requestGetGroundRank(Listener<> listener, int64_t groundId);
void requestGetGroundHeros(Listener<> listener, int64_t groundId, int64_t lordId);
void requestGetBaguaData(Listener<> listener);
void requestBeginBagua(Listener<> listener, int64_t trialId);
void requestEndBagua(Listener<> listener, Listener<int64_t> errorListener, int64_t trialId, int64_t star,
                     const Lineup& heros);

void requestBeginTower(Listener<> listener, int64_t towerId);
void requestEndTower(Listener<> listener, Listener<int64_t> errorListener, int64_t towerId, int64_t star,
                     const HeroLife& employ, const Lives& playerHeros, const Lives& enemyHeros,
                     const Manas& manas);
void requestGetTowerInfo(Listener<> listener, bool hasShade = true);
/// The listener gets the new "getTowerInfo".
void requestTowerReset(Listener<Request&> listener);
void requestTowerStageInfo(Listener<Request&> listener, int64_t towerId);
void requestTowerHero(Listener<> listener);
void requestTowerBox(Listener<Request&> listener, int64_t towerId);

void requestBeginManor(Listener<> listener, int64_t manorId);
void requestEndManor(Listener<> listener, Listener<int64_t> errorListener, int64_t manorId, int64_t star,
                     const Lineup& heros);
void requestManorPatrol(Listener<> listener, int64_t manorId, int64_t heroId, int64_t patrolPeriod,
                        int64_t patrolType);
void requestGetPatrol(Listener<> listener, int64_t manorId);
void requestPatrolAward(Listener<> listener, int64_t manorId);

} // namespace ManagerRequest
