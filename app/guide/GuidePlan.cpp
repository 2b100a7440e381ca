#include "guide/GuidePlan.h"

#include <array>
#include <cstddef>

namespace {

constexpr bool Rear = false;

const std::array<GuidePlan, 8> plans = {{
    {
        .place = "bja",
        .seed = 1000,
        .mine = {{2024, 1}, {2001, 2}, {2005, 3}, {2022, 1, Rear}, {2003, 2, Rear}, {2004, 3, Rear}},
        .enemies = {{2038, 1}, {2020, 2}, {2013, 3}, {2037, 1, Rear}, {2017, 2, Rear}, {2006, 3, Rear}},
        .cues = {{.phase = 2, .heroId = 2024, .inspired = 2017, .energy = 890},
                 {.phase = 3, .heroId = 2017},
                 {.phase = 4, .heroId = 2005, .delay = 4, .whenFallen = true, .shakesWorld = true}},
        .lastPhase = 5,
    },
    {
        .place = "bja",
        .seed = 1005,
        .mine = {{3001, 1}, {3030, 2}},
        .enemies = {{301005, 1}, {301005, 2}},
        .cues = {{.phase = 2, .heroId = 3001},
                 {.phase = 3, .heroId = 3001},
                 {.phase = 4, .heroId = 3030, .delay = 2}},
        .lastPhase = 5,
    },
    {
        .place = "bja",
        .seed = 1005,
        .mine = {{3001, 2}, {3030, 2, Rear}},
        .enemies = {{301005, 2}, {301005, 2, Rear}},
        .cues = {{.phase = 2, .heroId = 3030}, {.phase = 3, .heroId = 301005, .delay = 2, .whenFallen = true}},
        .lastPhase = 3,
    },
    {
        .place = "bja",
        .seed = 1005,
        .mine = {{3018, 1}, {3001, 2}, {3002, 3}, {3003, 1, Rear}, {3030, 2, Rear}, {3023, 3, Rear}},
        .enemies = {{301015, 1}, {301015, 2}, {301015, 3}},
        .cues = {{.phase = 2, .heroId = 3002},
                 {.phase = 3, .heroId = 3023},
                 {.phase = 4, .heroId = 3030, .delay = 2},
                 {.phase = 5, .heroId = 301015, .whenFallen = true}},
        .lastPhase = 5,
    },
    {
        .place = "bj1_1",
        .seed = 1005,
        .mine = {{5001, 1}, {5002, 2}, {5004, 1, Rear}, {5023, 2, Rear}},
        .enemies = {{5006, 1}},
        .cues = {{.phase = 2, .heroId = 5006, .delay = 3}, {.phase = 3, .heroId = 5004}},
        .lastPhase = 4,
        .combatId = 102,
    },
    {
        .place = "bj1_1",
        .seed = 1005,
        .mine = {{5002, 1}, {5001, 2}, {30, 1, Rear}, {5021, 2, Rear}},
        .enemies = {{501005, 1}, {5007, 2}, {5035, 2, Rear}},
        .cues = {{.phase = 2, .heroId = 5007},
                 {.phase = 3, .heroId = 5021, .delay = 1},
                 {.phase = 4, .delay = 5},
                 {.phase = 5, .heroId = 5002, .delay = 3}},
        .lastPhase = 6,
        .combatId = 103,
    },
    {
        .place = "bj1_1",
        .seed = 1005,
        .mine = {{5002, 1}, {5004, 2}, {5001, 3}, {30, 1, Rear}, {23, 2, Rear}, {5040, 3, Rear}},
        .enemies = {{1005, 1}, {13, 2}, {1005, 3}},
        .cues = {{.phase = 2, .heroId = 5040}, {.phase = 3, .heroId = 5004, .delay = 2}},
        .lastPhase = 4,
        .combatId = 105,
    },
    {
        .place = "bj1_1",
        .seed = 1005,
        .mine = {{5001, 1, true, 1}, {5002, 2}, {5011, 1, Rear}, {5023, 2, Rear}},
        .enemies = {{5007, 1}, {1005, 2}, {5037, 1, Rear}},
        .cues = {{.phase = 2, .heroId = 5007, .inspired = 5007, .energy = -1000},
                 {.phase = 3, .heroId = 5011, .delay = 1.5},
                 {.phase = 4, .delay = 7}},
        .lastPhase = 5,
        .combatId = 106,
    },
}};

} // namespace

const GuidePlan& GuidePlan::of(int kind) {
    return plans[static_cast<size_t>(kind < 1 || kind > 8 ? 1 : kind) - 1];
}
