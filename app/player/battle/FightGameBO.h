#pragma once

#include "gamedata/battle/BattleMode.h"
#include "gamedata/battle/Fighter.h"
#include "player/BagBO.h"
#include "player/battle/Fight.h"
#include "protocol/Lineup.h"
#include "protocol/Listener.h"

#include <array>
#include <map>
#include <optional>
#include <vector>

/// What a hero got out of a battle.
struct HeroUpgrade {
    int64_t addExp = 0;
    double oldPercent = 0; ///< of the way to the next level, 0 to 1
    double newPercent = 0;
    int level = 0;                           ///< levels gained
    enum Full { No, Before, Now } full = No; ///< can't learn any more for now
};

/// A battle from its preparation to its result.
///
/// The lineup screen prepares it and hands it to the mode's battle screen, as soon as the server has let it
/// begin. At the end the battle screen fills in the damage, reports the outcome, and hands it to the result
/// dialog. The requests about it carry it along, and what they answer is filled in here. Whatever else is
/// prepared meanwhile is another battle.
struct FightGame {
    BattleMode viewFor = VIEW_FOR_NONE;
    int64_t combatId = 0; ///< what is fought: a stage, a floor, a mine, a rival
    /// {orePosition} of an attacked mine, from 1; {battleData} of a replay; {heroId} of who duels in the ring.
    Value fightParam = {};
    int64_t ringBuffId = 0;

    /// The enemies, wave after wave.
    std::vector<Wave> groups = {};
    /// The attackers of a replay, and in which order they cast.
    Wave replayed = {};
    SkillOrder replayedOrder = {};
    /// In which order they cast, unless left to them.
    std::optional<SkillOrder> enemyStrategy = {};
    int curGroupId = 1; ///< the wave that a gang has come to
    /// What the lanes have left from earlier fights.
    struct Energies {
        ByLane<int64_t> mine = {}, enemy = {};
    } energies = {};
    Value uuid = {}; ///< of a battle that can be watched again, which repeats its seed
    std::optional<int64_t> seed = {};
    /// Why the lineup screen was opened: {indicate, which, combatId}. With `indicate` it was by a shortcut, and
    /// the screens beneath the battle are still those that the player came from.
    Value indicateData = {};

    /// What the server promised for a victory.
    struct Awards {
        double coin = 0;
        int64_t exp = 0;
        /// For all heroes together; absent where they don't learn.
        std::optional<int64_t> heroExp = {};
        Award yuanshen = {}; ///< a hero's souls, which don't drop on the field
        std::vector<Award> drop = {};
        std::vector<Award> extraDrop = {};
    } awards = {};
    /// Power that a victory still costs.
    int64_t postReducePower = 0;

    /// What came of it, booked already.
    struct Result {
        double coin = 0;
        int64_t exp = 0;
        std::vector<HeroUpgrade> heroes = {}; ///< for each slot that somebody stands in, where they learn
        std::vector<Award> drops = {};
        std::vector<Award> extraDrops = {};
        Granted news = {}; ///< the heroes among them, and whether the lord has reached a new level
    } result = {};
    /// What each slot's hero has dealt, from slot 1 on: the player's in all waves, the enemies' in the last
    /// one.
    std::map<int, double> myDamage = {}, enemyDamage = {};
};

/// Prepares battles of all kinds: the player's lineup, who may stand in it, and the enemies.
namespace FightGameBO {

/// A new battle, with what the tables or earlier answers tell of the enemies. Whoever can't fight leaves the
/// lineup.
Fight startManager(BattleMode viewFor, int64_t combatId, const Value& fightParam = {});
/// The ring's lineup is chosen: now the duels begin.
void ringFight(FightGame& game);
/// Somebody else was hired.
void updateEmployHero(const FightGame& game);

FormationPurpose getHeroFightFor(const FightGame& game);
/// The hero hired for this kind of battle; nothing when there is none.
const HeroTable* getEmployHeroTable(const FightGame& game);

/// An own hero who may take part.
struct Candidate {
    int64_t heroId = 0;
    std::optional<int64_t> hp = {}; ///< left from earlier fights; absent: unhurt, 0: fallen
    bool isFree = true;             ///< not guarding another mine

    bool operator==(const Candidate&) const = default;
};
/// In the order of the roster.
std::vector<Candidate> getHeroData(const FightGame& game);
/// Whether anybody could be sent at all.
bool hasFreeHero(const FightGame& game);

// For the rules of each kind of battle.

void payPower(BattleMode mode, int64_t combatId, int64_t power);
/// A fifth of a battle's power is due at its beginning, the rest with a victory.
void payBeginning(FightGame& game, int64_t power);
void payVictory(FightGame& game);
/// Nothing when the server leaves the battle's course to chance.
std::optional<int64_t> readSeed(const Value& answer);
/// What an answer promises: coins, experience for the lord and for the heroes.
FightGame::Awards readAwards(const Value& answer);
/// Books what a fight brought and fills in `result`.
void bookDrops(FightGame& game, const std::vector<Award>& drops);
/// Books what was promised, and further drops, and fills in `result`.
void bookVictory(FightGame& game, const std::vector<Award>& furtherDrops = {});

} // namespace FightGameBO
