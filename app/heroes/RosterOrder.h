#pragma once

#include <cstdint>
#include <vector>

/// Who stands on a page of the roster, in order.
struct RosterOrder {
    /// Heroes whose souls are all there, then the own ones: those of the campaign's lineup first, the strongest
    /// before the weaker.
    std::vector<int64_t> upper;
    /// Those still to be won, whose souls are nearest to enough first.
    std::vector<int64_t> lower;
    bool operator==(const RosterOrder&) const = default;
};

/// `vocation` 0 takes all. The first hero, if there is one, stands before all others.
RosterOrder orderRoster(int vocation, int64_t firstHeroId = 0);
/// Only the own heroes, the strongest first.
std::vector<int64_t> orderOwnHeroes(int vocation = 0);
