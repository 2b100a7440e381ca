#pragma once

#include "player/mines/Mine.h"
#include "protocol/Listener.h"

/// Treasure mines: found by chance, taken post by post within ten minutes, then held with heroes for eight
/// hours, together with companions.
namespace TreasureBO {

/// Applies answers; once, at the start of the program.
void connect();

/// The mine that the player has found, and all that it holds a post of.
void getMyTreasures(Listener<> done);
const std::vector<Mine>& getTreasures();
const Mine* getTreasureById(int64_t treasureId);
int getMyTreasuresCount(); ///< held
/// By the VIP level.
int getMaxTreasuresCount();
/// Whether somebody has attacked since the player looked at the records.
bool hasNewDefend();
/// A hero guards one mine at a time.
bool canDispatchHero(int64_t heroId, int64_t treasureId);

// Seconds left of its times; 0: over.
int64_t getFightTime(const Mine& mine);
int64_t getNoDispatchTime(const Mine& mine);
int64_t getRemainTime(const Mine& mine);

/// A mine whose time has run out is told by `TreasureOverEvent` and then leaves the list, unless somebody keeps
/// it from within that event: whoever shows it, until the player has read so and it is removed.
void keepTreasure(int64_t treasureId);
void removeTreasure(int64_t treasureId);

int getFindCount(); ///< searches today
double getCost();   ///< coins for the next
/// Gives up the mine that was found before.
void findTreasure(Listener<const Mine&> done);

// What fights do to a mine; `TreasureFightBO` leads them.

/// The first attack opens the time in which it must be taken.
void fightBegin(int64_t treasureId);
/// Its last post has fallen. Gives what that brings: so much of what the mine yields.
std::vector<Award> take(int64_t treasureId, double count);
/// Defenders keep what a fight has left them, {heroId, hp} by slot; without lives they have fallen.
void wound(int64_t treasureId, size_t post, const Value& lives);

/// Sends the lineup `HERO_FIGHT_FOR_ORE_DEF` to a mine's free post.
enum class Garrison { Done, TooLate, Gone };
void asynGarrison(int64_t treasureId, Listener<Garrison> done, Listener<int64_t> refused = {});
void asynChangeLineup(int64_t treasureId, int post, Listener<> done, Listener<int64_t> refused = {});
/// Gives up the player's post. Tells what it still brought.
void asynRetreat(int64_t treasureId, Listener<const std::vector<Award>&> done);

/// The mine that an invitation in the chat leads to: opens it, or says why that can't be.
void gotoUI(int64_t treasureId);
/// Nothing when none is shown.
const Mine* getInvitation();
/// That one, or one of the player's.
const Mine* getShownById(int64_t treasureId);

} // namespace TreasureBO
