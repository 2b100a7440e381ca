#pragma once

#include <array>
#include <cstdint>

/// Hero ids in the slots 1 to 6: a hired hero as its negative id, 0 for an empty slot.
using Lineup = std::array<int64_t, 6>;
/// For each lane the heroes in the order of their main skills; 0 for a free place.
using SkillOrder = std::array<std::array<int64_t, 4>, 3>;
struct HeroLife {
    int64_t heroId = 0;
    int64_t hp = 0;
};
/// What is left of the heroes in the slots 1 to 6.
using Lives = std::array<HeroLife, 6>;
/// The energy of the three lanes at the end of a fight.
struct Manas {
    std::array<int64_t, 3> attack = {};
    std::array<int64_t, 3> defence = {};
};
