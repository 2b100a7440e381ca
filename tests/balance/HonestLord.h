#pragma once

#include "player/arena/ArenaBO.h"
#include "tests/balance/Upkeep.h"
#include "tests/battle/Lineups.h"
#include "tests/server/Latency.h"

#include <map>

/// A lord who begins on a small server of his own and is played as an ordinary player does it: he comes four
/// times a day, takes what is offered, lets his heroes grow, and fights with what has grown back. All that by
/// the client's own rules, without screens, and a month takes some seconds.
///
///     HonestLord lord(seed);
///     for (int day = 1; day <= 30; ++day) tell(lord.liveADay());
///
/// Afterwards `session<Lord>()` and all other rules tell how he stands, and `server.world` what the server
/// thinks.
class HonestLord : public Client {
public:
    explicit HonestLord(uint32_t seed);

    /// What came of a day.
    struct Day {
        struct Fights {
            int fought = 0, won = 0;
        };
        std::map<BattleMode, Fights> fights;    ///< of the tower, attacks and floors
        std::vector<std::pair<int, int>> rings; ///< which ring, and how many were beaten there
    };
    /// Until late in the evening.
    Day liveADay();

    /// Of the six who fight for him.
    int64_t fightValue() const;

private:
    void come(int hour);
    void lineUp(FormationPurpose purpose, const std::vector<int64_t>& heroIds);
    /// Begins a prepared battle and fights it as the screen of its mode lets one do it.
    Lineups::Outcome play(const Fight& game);

    void goOn(BattleMode mode);
    bool winStage(BattleMode mode, int64_t combatId);
    /// Stages that were won already, for what his heroes lack.
    void gather();
    void repeat(BattleMode mode, int64_t combatId, int64_t times);
    void challenge();
    /// Whoever brings a better rank and can be beaten; others may be looked for. Else the weakest.
    ArenaRival chooseRival();
    void climb();
    void attackFloor(int floor);
    void enterRing();
    bool winDuel();

    Latency latency_{server}; ///< nobody waits for a network
    Upkeep upkeep_{*this};
    uint32_t seed_;
    Day day_;
    std::map<BattleMode, int64_t>
        tooWeak_;  ///< the fight value with which the next stage was lost on this visit
    int ring_ = 1; ///< that he dares
};
