#pragma once

#include "gamedata/heroes/Hero.h"
#include "player/battle/Fight.h"
#include "protocol/Listener.h"

#include <vector>

enum RingId : int { RING_INVALID = 0, RING_BRONZE = 1, RING_SILVER = 2, RING_GLODEN = 3 };

/// The ring that the player fights in: five own heroes against five, duel after duel. `session<Ring>()`.
struct Ring {
    int ringId = RING_INVALID;
    int count = 0;            ///< rings left today
    int64_t buffId = 0;       ///< that the heroes fight with
    int64_t grid = 0;         ///< energy for the next duel
    int64_t heroBattleId = 0; ///< who has won and must go on; 0: the player chooses
    int64_t enemyGrid = 0;
    int64_t enemyHeroBattleId = 0; ///< who comes next
    std::vector<HeroTable> enemyHero = {};
    /// Own heroes who have fought, and what they have left.
    std::vector<std::pair<int64_t, int64_t>> wounds = {};

    struct Duel {
        int64_t heroId = 0;
        int64_t enemyHeroId = 0;
        bool won = false;
    };
    std::vector<Duel> history = {};
    bool over = false; ///< one side has nobody left
};

namespace RingInfo {

/// Applies answers; once, at the start of the program.
void connect();

/// What an own hero has left; absent: it hasn't fought yet.
std::optional<int64_t> getHeroHp(int64_t heroId);
/// Somebody in the lineup can still fight.
bool canFightHeroTable();

/// How a duel has left both sides.
struct Outcome {
    bool won = false;
    int64_t grid = 0; ///< energy
    int64_t heroId = 0;
    int64_t heroHp = 0;
    int64_t heroMaxHp = 0;
    int64_t enemyGrid = 0;
    int64_t enemyHeroId = 0;
    int64_t enemyHp = 0;
};
/// What a victory brought is in the battle's `result`.
void asynEndRing(const Fight& game, const Outcome& duel, Listener<> done);

} // namespace RingInfo
