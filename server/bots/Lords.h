#pragma once

#include "engine/services/Value.h"

#include <string>

/// The other lords of this world: bots. Whoever meets one, anywhere and at any time, meets the same.
namespace Lords {

/// They stand in the arena, from the first place to the last.
inline constexpr int64_t Places = 5000;

struct Lord {
    int64_t id = 0;
    int64_t rank = 0;
    std::string name = {};
    int64_t icon = 1;
    int64_t level = 1;
};
Lord atRank(int64_t rank);
/// Somebody of that level; other numbers give other ones.
Lord ofLevel(int64_t level, uint64_t number);
/// Both ends included.
struct Range {
    int64_t least, most;
    int64_t miss(int64_t value) const; ///< how far a value lies outside
};
/// Somebody with such a fight value and, if there is one, of these levels.
Lord ofStrength(Range fightValue, Range level, uint64_t number);
bool isOne(const Value& lordId);
bool isNameOfOne(const Value& name);
Lord find(const Value& lordId);

/// The heroes that he sends into a fight, as the client is told of them.
Value lineup(const Lord& lord);
/// The same, or the first of them, as fights begin where the server keeps wounds.
Value unhurt(const Lord& lord, size_t heroes = 6);
int64_t fightValue(const Lord& lord);

/// As gangs and rankings list lords: {lordId, lordName, lordIcon, lordLevel}.
Value asListed(const Lord& lord);
/// As mines, duels and what is fought for name them: {lordId, nick, icon, level}.
Value asFighter(const Lord& lord);

} // namespace Lords
