#pragma once

#include "gamedata/battle/Wave.h"
#include "player/battle/Fight.h"
#include "protocol/Lineup.h"
#include "protocol/Listener.h"

#include <array>
#include <optional>

/// Attacks on the posts of a found mine. Both sides keep their wounds from one to the next.
namespace TreasureFightBO {

/// Applies answers; once, at the start of the program.
void connect();

/// What earlier fights have left of both sides; asked for before a battle is prepared.
struct AttackRecord {
    ByLane<int64_t> energy = {};
    ByLane<int64_t> enemyEnergy = {};
};
/// Posts count from 1, as they do in the prepared battle's {orePosition}.
void asynAttackRecord(int64_t treasureId, int post, Listener<> done);
const AttackRecord& getAttackRecord();
std::optional<int64_t> getMyAttackHeroHP(int64_t heroId);
/// The defenders of a post.
Wave getEnemies(int64_t treasureId, int post);
SkillOrder getEnemySkillStrategy(const Wave& enemies);

/// Begins a prepared battle.
void asynBeginTreasure(const Fight& game, Listener<> done);
/// Reports it with its stars, 0: lost, and what is left of those who fought, by slot. What taking the mine
/// brought is in the battle's `result`.
void asynEndTreasure(const Fight& game, int star, const Lives& own, const Lives& enemy, const Manas& manas,
                     Listener<> done);

} // namespace TreasureFightBO
