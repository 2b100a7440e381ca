#pragma once

#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

/// Life in a gang. What needs no check is asked for through `ManagerRequest` alone: joining, applications,
/// offices, settings, worship; `session<Gang>()` follows each answer, and so does the player's purse.
namespace PartyBO {

/// Applies answers; once, at the start of the program.
void connect();

/// `OFFICIAL_NONE` for who is no member.
GangOffice getOfficial(int64_t lordId);
GangOffice getMyOfficial();
/// Empty when there is none.
std::string getMasterNick();

/// Gifts of power: both sides gain. They say so when today's gifts are used up.
void givePower(int64_t lordId, Listener<> done);
void getPower(int64_t lordId, Listener<> done);
/// By the VIP level, less today's.
int getGivePowerLeft();
int getGetPowerLeft();

/// One a day; the caller has checked its price.
void partyContribute(int type, Listener<> done);

void getPartyTrends(Listener<> done);

} // namespace PartyBO
