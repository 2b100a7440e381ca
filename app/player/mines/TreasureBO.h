#pragma once

#include "gamedata/Fighter.h"
#include "gamedata/mines/TreasureDM.h"
#include "protocol/Listener.h"
#include "protocol/ManagerRequest.h"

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
    double topup = 0;                                   ///< mined so far
    std::array<std::optional<HeroTable>, 6> heros = {}; ///< by slot, with what they have left
    ManagerRequest::SkillOrder tactic = {};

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

/// Treasure mines: found by chance, taken post by post within ten minutes, then held with heroes for eight
/// hours, together with companions.
namespace TreasureBO {

/// Applies answers; once, at the start of the program.
void connect();

/// The mine that the player has found, and all that it holds a post of.
void getMyTreasures(Listener<> done);
const std::vector<Mine>& getTreasures();
const Mine* getTreasureById(int64_t treasureId);
int getMyTreasuresCount(); ///< held
/// By the VIP level.
int getMaxTreasuresCount();
/// Whether somebody has attacked since the player looked at the records.
bool hasNewDefend();
/// A hero guards one mine at a time.
bool canDispatchHero(int64_t heroId, int64_t treasureId);

// Seconds left of its times; 0: over.
int64_t getFightTime(const Mine& mine);
int64_t getNoDispatchTime(const Mine& mine);
int64_t getRemainTime(const Mine& mine);

/// A mine whose time has run out is told by `TreasureOverEvent` and then leaves the list, unless somebody keeps
/// it from within that event: whoever shows it, until the player has read so and it is removed.
void keepTreasure(int64_t treasureId);
void removeTreasure(int64_t treasureId);

int getFindCount(); ///< searches today
double getCost();   ///< coins for the next
/// Gives up the mine that was found before.
void findTreasure(Listener<const Mine&> done);

/// What earlier fights have left of both sides; asked for before a battle is prepared.
struct AttackRecord {
    std::array<int64_t, 3> energy = {}; ///< of the lanes
    std::array<int64_t, 3> enemyEnergy = {};
};
/// Posts count from 1, as they do in the prepared battle's {orePosition}.
void asynAttackRecord(int64_t treasureId, int post, Listener<> done);
const AttackRecord& getAttackRecord();
std::optional<int64_t> getMyAttackHeroHP(int64_t heroId);
/// The defenders of a post.
Wave getEnemies(int64_t treasureId, int post);
ManagerRequest::SkillOrder getEnemySkillStrategy(const Wave& enemies);

/// Begins the prepared battle.
void asynBeginTreasure(Listener<> done);
/// Reports it with its stars, 0: lost, and what is left of those who fought, by slot. What taking the mine
/// brought is in the battle's `result`.
void asynEndTreasure(int star, const ManagerRequest::Lives& own, const ManagerRequest::Lives& enemy,
                     const ManagerRequest::Manas& manas, Listener<> done);

/// Sends the lineup `HERO_FIGHT_FOR_ORE_DEF` to a mine's free post.
enum class Garrison { Done, TooLate, Gone };
void asynGarrison(int64_t treasureId, Listener<Garrison> done);
void asynChangeLineup(int64_t treasureId, int post, Listener<> done);
/// Gives up the player's post. Tells what it still brought.
void asynRetreat(int64_t treasureId, Listener<const std::vector<Award>&> done);

/// The mine that an invitation in the chat leads to: opens it, or says why that can't be.
void gotoUI(int64_t treasureId);
/// Nothing when none is shown.
const Mine* getInvitation();
void closeInvitation();

} // namespace TreasureBO
