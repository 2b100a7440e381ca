#pragma once

#include "gamedata/heroes/DestinyDM.h"
#include "gamedata/heroes/Hero.h"
#include "protocol/Listener.h"

/// Destiny stones fill a hero's destiny while the player holds a button: the uses are made here, by a seed from
/// the server, on a copy of the hero; the server gets their number and tells what became of the hero.
namespace DestinyBo {

/// Applies answers; once, at the start of the program.
void connect();

/// Fetches the seed of the first series, if it isn't there.
void prepare(Listener<> done);
/// Begins a series of uses.
void begin();

/// One use.
struct Use {
    /// Why none was made, for the player to read; it ends the series.
    std::string refusal = {};
    bool levelUp = false; ///< ends the series, too
    int multiplier = 1;   ///< above 1: critical
};
Use doDestinyAllWays(HeroTable& hero);
/// Whether the series may still make uses.
bool isOpen();
/// Stones left after the uses so far.
double getPropNum();
/// In percent.
int getChance(int destinyLevel, int destinyEnergy);

/// Ends the series, and sends it even without any use.
void doDestinySave(int64_t heroId, Listener<> done, Listener<int64_t> refused = {});

/// A hero's star as texts about destiny name it.
std::string getStarName(int star);

} // namespace DestinyBo
