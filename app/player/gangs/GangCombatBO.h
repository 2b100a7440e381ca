#pragma once

#include "gamedata/battle/Fighter.h"
#include "gamedata/gangs/GangCombatDM.h"
#include "player/battle/Fight.h"
#include "player/gangs/Gang.h"
#include "protocol/Lineup.h"
#include "protocol/Listener.h"

#include <map>
#include <optional>

/// How far the gang has come: `session<GangRaids>()`.
struct GangRaids {
    struct Chapter {
        int raidId = 0;
        int status = 0;      ///< 0: not opened
        double progress = 0; ///< 0 to 1
    };
    std::vector<Chapter> chapters = {};
};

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

void asynRaidStatus(Listener<> done);
/// The gang's active points that opening a chapter costs, or beginning it anew.
int64_t getOpenNeed(const GangRaids::Chapter& chapter);
/// The caller has checked that there are enough.
void asynOpenRaid(const GangRaids::Chapter& chapter, Listener<> done);

void asynRaidData(int chapter, Listener<> done, bool hasShade = true);
double getCombatProgress(int64_t combatId);
/// A boss city opens when the cities before it have fallen.
bool isOpen(const GangCombat& combat);

void asynCombatData(int64_t combatId, Listener<> done);
/// Whether the player may go to fight now.
enum Permission : int { Refused = 0, Granted = 1, Occupied = 2, Impossible = 3 };
void asynPrepare(int64_t combatId, Listener<Permission> done);
/// Begins a prepared battle, against the enemies as they are by now.
void asynBegin(const Fight& game, Listener<> done);
/// A wave is beaten and the next one comes.
void asynNextGroup(int64_t combatId, int group, Listener<> done);
/// Reports the last wave fought, and what its enemies have left.
void asynEnd(int64_t combatId, int group, bool won, const Lives& enemy, Listener<> done);

/// Draws another advantage; when no free draw is left, for ingots.
void asynRefreshBuff();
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
/// With whom somebody of that ranking has fought.
void asynCombatRankAllHero(int64_t combatId, int64_t lordId, Listener<const Wave&> done);

} // namespace GangCombatBO
