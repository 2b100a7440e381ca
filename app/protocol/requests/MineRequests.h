#pragma once

#include "protocol/Lineup.h"
#include "protocol/Request.h"

/// Treasure mines.
namespace ManagerRequest {

void requestBeginTreasure(Listener<> listener, int64_t position);
/// `data` is what a replay needs; `uuid` came with the fight's begin.
void requestEndTreasure(Listener<> listener, Listener<int64_t> errorListener, int64_t position, bool isLast,
                        int64_t star, const Manas& manas, const HeroLife& employ, const Lives& heros,
                        const Lives& defend, const Value& data, const Value& uuid);
void requestGarrison(Listener<> listener, Listener<int64_t> errorListener, int64_t treasureId,
                     const Lineup& heros, const SkillOrder& strategy);
void requestChangeTreasureLineup(Listener<> listener, Listener<int64_t> errorListener, int64_t treasureId,
                                 int64_t position, const Lineup& heros, const SkillOrder& strategy);
void requestGetMyTreasures(Listener<> listener);
void requestGetTreasureDefendRecords(Listener<> listener);
void requestFindTreasure(Listener<> listener);
void requestGetTreasureById(int64_t treasureId, Listener<> listener);
void requestRetreatTreasure(Listener<> listener, int64_t treasureId);
void requestGetTreasureHeroRecord(Listener<> listener, int64_t treasureId, int64_t position);
/// By itself, whatever the player does then: he isn't kept from it.
void requestNoteOre(Listener<> listener, int64_t treasureId);

} // namespace ManagerRequest
