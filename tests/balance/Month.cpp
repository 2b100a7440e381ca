/*
 * Lives one lord forward a day at a time and prints one row for each day. A row joins what the day
 * returned, fights and rings, with what the session holds once the day is over.
 */
#include "tests/balance/Studies.h"

#include "gamedata/Lord.h"
#include "player/arena/ArenaBO.h"
#include "shell/Session.h"
#include "tests/balance/HonestLord.h"

#include <cstdio>

void Studies::liveAMonth(int days, uint32_t seed) {
    HonestLord lord(seed);
    std::printf(
        "day level power  stage elite purg.  won of chapter elite purg.  arena: won rank  floors  rings\n");
    for (int day = 1; day <= days; ++day) {
        HonestLord::Day came = lord.liveADay();
        // Read after the day is lived, so level and stages are those of its end.
        const Lord& now = session<Lord>();
        std::printf("%3d %4d %6d   %4d %4d %4d ", day, now.level, int(lord.fightValue()), int(now.combat),
                    int(now.elite), int(now.purgatory));
        for (BattleMode mode : {VIEW_FOR_CHAPTER, VIEW_FOR_ELITE, VIEW_FOR_PURGATORY, VIEW_FOR_ARENA_ATK})
            std::printf("  %2d/%-2d", came.fights[mode].won, came.fights[mode].fought);
        std::printf(" %5d   %2d/%-2d", int(session<Arena>().rank), came.fights[VIEW_FOR_TOWER].won,
                    came.fights[VIEW_FOR_TOWER].fought);
        for (auto [ring, beaten] : came.rings) std::printf("  %d:%d", ring, beaten);
        std::printf("\n");
        // A row shows at once, even when the output goes to a file.
        std::fflush(stdout);
    }
}
