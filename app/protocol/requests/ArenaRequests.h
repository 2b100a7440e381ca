#pragma once

#include "protocol/Lineup.h"
#include "protocol/Request.h"

#include <array>
#include <string>

/// The arena and its ring.
namespace ManagerRequest {

void requestJJCHero(Listener<> listener, Listener<int64_t> errorListener, const Lineup& heros,
                    const SkillOrder& strategy);
void requestJJCRecord(Listener<> listener);
void requestJJCRecordList(Listener<> listener);
void requestGetRivalHeros(Listener<> listener, int64_t rivalLordId, const Value& mold);
void requestJJCbuy(Listener<> listener);
void requestJJCreset(Listener<> listener);
void requestBeginJJC(Listener<> listener, Listener<int64_t> errorListener, int64_t rivalLordId,
                     const Value& mold, int64_t rank);
/// `jjcData` is what a replay needs; `uuid` came with the fight's begin.
void requestEndJJC(Listener<> listener, Listener<int64_t> errorListener, int64_t rivalLordId, const Value& mold,
                   int64_t star, const Value& jjcData, const Value& uuid);
void requestBattleData(Listener<> listener, const Value& keyId);
void requestRingInfo(Listener<> listener);
/// Hero ids in the five ring slots, a hired hero as its negative id.
void requestRingChoose(Listener<> listener, int64_t ringId, const std::array<int64_t, 5>& heros,
                       int64_t buffId);
void requestBeginRing(Listener<> listener, int64_t heroId, int64_t enemyHeroId);
void requestEndRing(Listener<> listener, Listener<int64_t> errorListener, int64_t star, int64_t grid,
                    int64_t heroId, int64_t heroHp, double hpPercent, int64_t enemyGrid, int64_t enemyHeroId,
                    int64_t enemyHp, const std::string& msgData);
void requestGetbuff(int64_t type);

} // namespace ManagerRequest
