#pragma once

#include "player/battle/Fight.h"

#include <cstdint>
#include <vector>

/// The guided battle that is fought next or now: `session<GuidedBattle>()`.
struct GuidedBattle {
    int kind = 1;    ///< 1 to 8
    Fight game = {}; ///< the stage that was begun for it; a drill has none
};

/// Who meets whom in a guided battle, and when its advice comes. The words are in `NewerDM::getPhase`.
struct GuidePlan {
    const char* place;
    double seed;

    struct Post {
        int64_t heroId;
        int lane;
        bool front = true;
        int secondSkill = 0; ///< its level
    };
    std::vector<Post> mine, enemies;

    /// The moment for a phase, after all phases before it: when a hero can cast. It is this hero who casts, if
    /// the phase ends with that.
    struct Cue {
        int phase;
        int64_t heroId = 0;       ///< 0: nobody, just the time
        double delay = 0;         ///< seconds of battle from then on
        bool whenFallen = false;  ///< when one of that kind has fallen instead
        bool shakesWorld = false; ///< before the phase
        /// Somebody's energy changes with it, so that the story comes out in time.
        int64_t inspired = 0;
        double energy = 0;
    };
    std::vector<Cue> cues;
    int lastPhase;        ///< once it is over
    int64_t combatId = 0; ///< the stage that is won with it

    static const GuidePlan& of(int kind);
};
