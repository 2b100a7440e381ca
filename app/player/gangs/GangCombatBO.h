#pragma once

#include "gamedata/BattleMode.h"
#include "gamedata/gangs/GangCombatDM.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"
#include "protocol/ManagerRequest.h"

#include <map>
#include <optional>

/// The raid chapter that was looked at last: `session<GangRaid>()`.
struct GangRaid {
    int raidId = 0;
    int times = 0;                           ///< fights left today, of 2
    bool hasAward = false;                   ///< its rewards are to come
    int64_t awardTime = 0;                   ///< in so many seconds
    std::map<int64_t, double> progress = {}; ///< by city, 0 to 1
};

/// The city that was looked at last: `session<GangSiege>()`.
struct GangSiege {
    double process = 0; ///< 0 to 1
    int group = 1;      ///< the wave that the gang has come to
    int state = 0;      ///< somebody prepares (1) or fights (2); 0: nobody
    std::optional<GangLord> inBattleLord = {};
    std::vector<Wave> groups = {}; ///< the enemies, with what they have left
};

/// Something that a chapter left to the gang, and who would like it: `session<GangLoot>()`.
struct GangLoot {
    struct Item {
        Award award = {};
        std::vector<GangLord> applyRank = {}; ///< first come, first listed
    };
    int raidId = 0;
    std::vector<Item> items = {};
    int official = OFFICIAL_NONE; ///< what the player may do with it
};

/// The player's advantage in raids: `session<GangBuff>()`.
struct GangBuff {
    int64_t bufferId = 0;
    int free = 0;         ///< draws left today
    int refreshCount = 0; ///< draws paid today
};

/// Raids of the gang, one city after another, in fights that go on where the last one ended.
namespace GangCombatBO {

/// Applies answers; once, at the start of the program.
void connect();

double getCombatProgress(int64_t combatId);
/// A boss city opens when the cities before it have fallen.
bool isOpen(const GangCombat& combat);

/// Begins the prepared battle, against the enemies as they are by now.
void asynBegin(int64_t combatId, Listener<> done);
/// A wave is beaten and the next one comes.
void asynNextGroup(int64_t combatId, int group, Listener<> done);
/// Reports the last wave fought, and what its enemies have left.
void asynEnd(int64_t combatId, int group, bool won, const ManagerRequest::Lives& enemy, Listener<> done);

/// Draws another advantage; when no free draw is left, for ingots.
void asynRefreshBuff(Listener<> done);
double getRefreshPrice();

/// Who did how much damage.
struct Ranking {
    struct Row {
        int64_t rankNum = 0;
        GangLord lord = {};
        std::string gangName = {};
        int64_t damage = 0;
        int damPer = 0; ///< percent of all damage
    };
    std::vector<Row> rows = {};
    std::optional<Row> firstKill = {};
    int64_t killTime = 0; ///< seconds since 1970
};
/// In the gang: in a chapter or at a city; and on the whole server.
void asynRaidRank(int chapter, Listener<const Ranking&> done);
void asynCombatRank(const GangCombat& combat, Listener<const Ranking&> done);
void asynCombatRankAll(const GangCombat& combat, Listener<const Ranking&> done);

// Sharing the loot. Everybody may wait for one thing at a time.
void asynRewardApply(int chapter, Listener<> done);
struct Application {
    int rank = 0; ///< 0: not among them
    int num = 0;  ///< of all who wait
};
Application getMyApply(const GangLoot::Item& item);
/// What the player waits for; nothing when for nothing.
const GangLoot::Item* getMyApplyProp();
/// Waits for a thing, no longer for the one before.
void asynApply(const Award& item, Listener<> done);
void asynWithdraw(const Award& item, Listener<> done);
/// The master gives one piece to somebody who waits.
void asynAllot(const Award& item, int64_t lordId, Listener<> done);

} // namespace GangCombatBO
