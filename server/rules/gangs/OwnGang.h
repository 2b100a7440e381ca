#pragma once

#include "gamedata/gangs/GangDM.h"
#include "server/World.h"
#include "server/bots/Lords.h"

/// The lord's gang and his companions, as all rules of gangs share them.
namespace OwnGang {

/// As the client is told of it; absent while the lord is in none.
Value record(World& world);
Value member(World& world, const Value& lordId);
Value self(World& world);
int level(World& world);
bool isFull(World& world);

/// All that a gang is to its members begins anew, or goes on where the lord once left it.
void enter(World& world, const Value& gang);
void leave(World& world);
/// What each may do once a day can be done again.
void renewDay(World& world);
/// Nobody tells the lord of any gang's affairs.
void beAlone(World& world);
/// Gangs that the lord founded and that live on without him, as they are offered.
Value founded(World& world);

/// Of which gang another lord is, as he is told of; empty for none. Companions are of the lord's own.
std::string nameFor(World& world, const Lords::Lord& lord);

/// A lord of this world with an office.
Value asMember(const Lords::Lord& lord, int official, int64_t time);
/// The player with an office.
Value asMember(World& world, int official);

/// Lines of the gang's news, as their table numbers them.
enum News : int { Joined = 1, Left, ElderMade, MasterMade, Contributed, LevelReached = 9, HeroHired };
void tell(World& world, News news, const Value& about, int64_t time);

void earnExp(World& world, int64_t exp, int64_t time);
/// Points for power that a member has spent.
void earnActivity(World& world, Value member, int64_t points);

} // namespace OwnGang
