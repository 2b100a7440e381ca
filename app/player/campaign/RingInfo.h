#pragma once

#include "gamedata/Hero.h"

#include <vector>

enum RingId : int { RING_INVALID = 0, RING_BRONZE = 1, RING_SILVER = 2, RING_GLODEN = 3 };

/// The ring that the player fights in: five own heroes against five, duel after duel. `session<Ring>()`.
struct Ring {
    int ringId = RING_INVALID;
    int count = 0;            ///< rings left today
    int64_t grid = 0;         ///< energy for the next duel
    int64_t heroBattleId = 0; ///< who has won and must go on; 0: the player chooses
    int64_t enemyGrid = 0;
    int64_t enemyHeroBattleId = 0; ///< who comes next
    std::vector<HeroTable> enemyHero = {};
    std::vector<std::pair<int64_t, int64_t>> wounds =
        {}; ///< own heroes who have fought, and what they have left
};

namespace RingInfo {

/// Applies answers; once, at the start of the program.
void connect();

/// What an own hero has left; absent: it hasn't fought yet.
std::optional<int64_t> getHeroHp(int64_t heroId);
/// Somebody in the lineup can still fight.
bool canFightHeroTable();
/// After a duel.
void updateFight(int64_t grid, int64_t heroId, int64_t heroHp, int64_t enemyGrid, int64_t enemyHeroId,
                 int64_t enemyHeroHp);

} // namespace RingInfo
