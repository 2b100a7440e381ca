#pragma once

#include "protocol/Listener.h"

#include <string>

class Node;

/// Loads all that the game knows of the player, keeps it fresh, and looks after vigor.
namespace UserBO {

/// Applies answers; once, at the start of the program.
void connect();

/// After the login and at each new day of the game. It covers the screen.
void asynLordData(Listener<> done);
/// But not this battle, as long as it is seen: it goes on meanwhile, and the player leads it.
void leaveUncovered(Node* battle);
/// The server refused a battle's end: asks it for the true state. Even without an answer the player must get
/// out of there, so `done` is called in any case.
void asynCombatError(Listener<> done);
/// The time and a few counters, without covering the screen.
void asynRefreshGame(Listener<> done);

inline constexpr int MAX_VIGOR = 24;
int64_t getVigor();
/// With `beyondCap` for rewards. Both refuse a negative amount, and a cost above what there is.
bool addVigor(int64_t points, bool beyondCap);
bool reduceVigor(int64_t points);
/// "00:29:59" until the next point; empty when full.
std::string getVigorTime();
/// Seconds until all are back; 0 when full.
int64_t getVigorRecoveryTotalTime();

} // namespace UserBO
