#pragma once

#include "gamedata/battle/Fighter.h"
#include "player/BagBO.h"
#include "player/battle/Fight.h"
#include "protocol/Lineup.h"
#include "protocol/Listener.h"

/// The monster tower: floor after floor, while wounds and energy stay with both sides until a new run begins.
namespace TowerBO {

/// Applies answers; once, at the start of the program.
void connect();

enum TowerStatus : int { TOWER_FIGHT = 2, TOWER_BOX = 3, TOWER_CLEARED = 4 };
struct Tower {
    int towerId = 0; ///< the present floor
    int status = 0;  ///< it is to be fought, its chest waits, or nothing is left
    int times = 0;   ///< new runs left today
};
/// As the last "getTowerInfo" told.
Tower getTowerInfo();
/// Whether it told so since a new day or a payment may have brought new runs.
bool isCurrent();
bool hasFight();

using Energies = ByLane<int64_t>;
/// Who holds a floor.
struct Floor {
    std::string evilName;
    int evilLevel = 0;
    std::string evilGang;
    int64_t evilIcon = 0;
    Energies energy = {};
    Wave heroes = {};
};
/// Nothing before it was asked for.
const Floor* getTowerStageInfo(int64_t towerId);
/// Asks the server once in each run.
void asynTowerStageInfo(int64_t towerId, Listener<> done);

/// What the player's own side has left.
Energies getEnergy();
std::optional<int64_t> getHeroLife(int64_t heroId);

void asynBeginTower(const Fight& game, Listener<> done);
/// With what is left of those who fought, by slot.
void asynEndTower(const Fight& game, int star, const Lives& own, const Lives& enemy, const Manas& manas,
                  Listener<> done);
void asynTowerBox(Listener<const Granted&> done);
void asynTowerReset(Listener<> done);

} // namespace TowerBO
