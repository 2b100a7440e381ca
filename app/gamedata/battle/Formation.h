#pragma once

#include "gamedata/battle/BattleMode.h"
#include "gamedata/heroes/Hero.h"
#include "protocol/Lineup.h"

#include <array>
#include <cstdint>
#include <optional>

/// Who stands where, for one purpose. A slot names its hero; the record is looked up when it is needed, since a
/// reload may replace it.
struct Formation {
    struct Slot {
        int64_t heroId = 0; ///< 0: empty
        bool hired = false;
        bool operator==(const Slot&) const = default;
    };
    BySlot<Slot> slots = {};
    SkillOrder skillOrder = {};
};

/// In which order the front and the rear hero of a lane cast, as their kinds suggest; 0: nobody stands there.
LaneOrder defaultLaneOrder(int64_t front, int64_t rear);

/// The player's lineups, by purpose: `session<Formations>()[HERO_FIGHT_FOR_COMBAT]`. The rules that change them
/// are in `player/UserData.h`.
struct Formations {
    bool loaded = false;
    std::array<Formation, FORMATION_PURPOSES> byPurpose = {};
    Formation& operator[](FormationPurpose purpose) { return byPurpose[purpose]; }
};

/// The heroes of a lineup by slot, of whichever side; nothing in an empty one. For use at once: an answer may
/// replace the records.
using FightList = BySlot<const HeroTable*>;
/// The player's own, with the hired hero.
FightList getFightList(FormationPurpose purpose);
/// The same, to keep: whoever follows it sees any of them grow.
BySlot<std::optional<HeroTable>> copyFightList(FormationPurpose purpose);
