#pragma once

#include <array>
#include <cstdint>

/// A lineup has a front and a rear hero in each lane. Its slots are the fronts of all lanes, then their rears.
/// Tables, stored lineups and servers have as many.
inline constexpr int LANES = 3, SLOTS = 2 * LANES;
template<class T>
using ByLane = std::array<T, LANES>;
template<class T>
using BySlot = std::array<T, SLOTS>;

/// Hero ids: a hired hero as its negative id, 0 for an empty slot.
using Lineup = BySlot<int64_t>;
/// The heroes of a lane in the order of their main skills; 0 for a free place.
using LaneOrder = std::array<int64_t, 4>;
using SkillOrder = ByLane<LaneOrder>;
struct HeroLife {
    int64_t heroId = 0;
    int64_t hp = 0;
};
/// What is left of the heroes.
using Lives = BySlot<HeroLife>;
/// The energy of the lanes at the end of a fight.
struct Manas {
    ByLane<int64_t> attack = {};
    ByLane<int64_t> defence = {};
};
