#pragma once

#include "protocol/Listener.h"

/// Raising, recruiting and hiring heroes.
namespace ManagerRequest {

/// What "getHeroList" is asked for.
inline constexpr int OwnHeroes = 1;

void requestUpgradeSkill(Listener<> listener, int64_t heroId, int64_t skillIndex);
void requestComposeHero(Listener<> listener, int64_t heroId);
/// `cost` is what the draw costs now; `isFree` is for one that costs nothing.
void requestDoRecruit(Listener<> listener, int64_t kind, int64_t type, double cost,
                      std::function<bool()> isFree);
void requestDoHotRecruit(Listener<> listener);
void requestGetEmployHero(Listener<> listener, int64_t type);
void requestEmployHero(Listener<> listener, int64_t partyLordId, int64_t heroId, int64_t type);
void requestEmployHeroList(Listener<> listener);
void requestBuySkillPt(Listener<> listener);
void requestGetSkillPt();
void requestHeroTrain(Listener<> listener, int64_t heroId, int64_t fosterId, int64_t type);
void requestDestinyHero(Listener<> listener, Listener<int64_t> errorListener, int64_t heroId, int64_t count);
void requestDestinySeed(Listener<> listener);
/// Asks for the true state of bag and heroes.
void requestHeroAndBagData(Listener<> listener);

} // namespace ManagerRequest
