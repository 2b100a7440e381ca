#pragma once

#include "protocol/Request.h"

#include <string>

/// The gang's life.
namespace ManagerRequest {

void requestPartyCreate(Listener<Request&> listener, const std::string& partyName, int64_t partyIcon);
void requestPartyApply(Listener<Request&> listener, int64_t partyId, const std::string& applyDesc);
/// By the number as it was typed; 0 asks for the own gang, or for gangs to join when the player has none.
void requestGetPartyList(Listener<> listener, const Value& partyId, bool mask = true);
void requestGetPartyApplyList(Listener<> listener);
/// 1 accepts, 2 refuses.
void requestAuditApply(Listener<> listener, int64_t partyLordId, int64_t audit);
void requestPartyLordGovern(Listener<> listener, int64_t partyLordId, int64_t official);
/// A member leaves the gang; its master dissolves it or writes its notice, the declaration.
enum PartyOperation : int64_t { PARTY_QUIT = 1, PARTY_DISMISS = 2, PARTY_DECLARE = 3 };
void requestPartyOperate(Listener<> listener, int64_t operate, const std::string& declaration);
/// Whom the gang takes: `limit` 1 anybody, 2 who is let in, 3 nobody; from `level` on.
void requestPartySet(Listener<> listener, int64_t partyIcon, int64_t limit, int64_t level);
void requestKowtow(Listener<> listener, int64_t partyLordId, int64_t type);
void requestGetKowtowCoin(Listener<Request&> listener);
void requestPartyLordHero(Listener<> listener);
void requestPartyHeroList(Listener<> listener);
/// Puts a hero into a camp slot, or with slot 0 calls it back from the slot `pos`.
void requestPartyHeroUp(Listener<Request&> listener, int64_t postion, int64_t heroId, int64_t pos);
void requestPartyHeroSkill(Listener<> listener, int64_t partyLordId, int64_t heroId);
void requestPartyContribute(Listener<Request&> listener, int64_t type);
void requestGivePartyPower(Listener<Request&> listener, int64_t lordId);
void requestGetPartyPower(Listener<Request&> listener, int64_t lordId);
void requestGetPartyTrends(Listener<Request&> listener, int64_t partyId);

} // namespace ManagerRequest
