#pragma once

#include "gamedata/battle/BattleMode.h"
#include "gamedata/heroes/Hero.h"

#include <array>
#include <cstdint>

/// Who stands where, for one purpose. Slots 0 to 2 are the front heroes of the three lanes, 3 to 5 their rear
/// heroes. A slot names its hero; the record is looked up when it is needed, since a reload may replace it.
struct Formation {
    struct Slot {
        int64_t heroId = 0; ///< 0: empty
        bool hired = false;
    };
    std::array<Slot, 6> slots = {};
    /// For each lane the order in which its heroes cast their main skill; 0: an empty place.
    std::array<std::array<int64_t, 4>, 3> skillOrder = {};
};

/// In which order the front and the rear hero of a lane cast, as their kinds suggest; 0: nobody stands there.
std::array<int64_t, 4> defaultLaneOrder(int64_t front, int64_t rear);

/// The player's lineups, by purpose: `session<Formations>()[HERO_FIGHT_FOR_COMBAT]`. The rules that change them
/// are in `player/UserData.h`.
struct Formations {
    bool loaded = false;
    std::array<Formation, FORMATION_PURPOSES> byPurpose = {};
    Formation& operator[](FormationPurpose purpose) { return byPurpose[purpose]; }
};

/// The heroes of a lineup by slot, of whichever side; nothing in an empty one. For use at once: an answer may
/// replace the records.
using FightList = std::array<const HeroTable*, 6>;
/// The player's own, with the hired hero.
FightList getFightList(FormationPurpose purpose);
