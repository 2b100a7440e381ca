#pragma once

#include "gamedata/heroes/Hero.h"
#include "gamedata/mines/TreasureDM.h"
#include "protocol/Lineup.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

/// How a post of a mine looks to the player.
enum DefendPosState : int {
    DEFEND_YIZHANLING = 1,      ///< the player's own
    DEFEND_TONGBANZHANLING = 2, ///< held by a companion
    DEFEND_YIXIAOMIE = 3,       ///< beaten
    DEFEND_YAOQING = 4,         ///< free: companions can be asked to it
    DEFEND_PAIZHU = 5,          ///< free: heroes can be sent to it
    DEFEND_EMPTY = 6,           ///< free, in an enemy's mine
    DEFEND_ENIMYZHANLING = 7,
};

/// One of up to three posts that defend a mine.
struct MinePost {
    int64_t lordId = 0; ///< who holds it; 0: nobody
    std::string nick = {};
    int64_t icon = 0; ///< the number of the portrait
    int level = 1;
    int64_t zone = 0; ///< the server that its lord plays on
    std::string tradeUnionName = {};
    double topup = 0;                            ///< mined so far
    BySlot<std::optional<HeroTable>> heros = {}; ///< with what they have left
    SkillOrder tactic = {};

    size_t heroNum() const;
    bool hasHero(int64_t heroId) const;
    bool isAllHerosDie() const;
};

struct Mine {
    enum State : int { Wild = 1, Hostile = 2, Held = 3 };
    int64_t treasureId = 0;
    Ore ore = {};
    int state = Wild; ///< guarded by stragglers or by other players, or held by the player's side
    std::vector<MinePost> defenders = {}; ///< as many as its kind has
    bool over = false; ///< its time ran out, and a screen keeps it until the player has read so

    // On the game's clock; 0: doesn't apply.
    int64_t fightEnd = 0;   ///< until then it must be taken
    int64_t protectEnd = 0; ///< until then it must be garrisoned
    int64_t miningEnd = 0;

    /// The player's own post, counted from 0; nothing when there is none.
    std::optional<size_t> isMineTreasure() const;
    bool isNonDefendTreasure() const;
    DefendPosState getDefendPosState(size_t post) const;
    /// What the player has mined there, and how fast it grows in an hour.
    double getMyTopup() const;
    double getMySpeed() const;
    /// What whoever takes it plunders.
    double getPlunderCount() const;
};

/// When so many seconds will be over, on the game's clock; 0 when none are told. A time of 0 seconds ends now:
/// whoever waits for it still hears so.
int64_t mineEnd(const Value& seconds);
/// As a server tells of it. Nothing for a mine that is gone, or of a kind that nobody knows.
std::optional<Mine> readMine(const Value& record);
/// All posts of such a mine, with nobody on those that aren't listed.
std::vector<MinePost> readMinePosts(const Value& list, const Ore& ore);
