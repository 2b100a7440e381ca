#pragma once

#include "engine/services/Value.h"
#include "gamedata/heroes/Hero.h"
#include "gamedata/items/BagKind.h"
#include "player/battle/Fight.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

#include <optional>

/// A boss that the gang can call, and all members fight in turn.
struct PartyBoss {
    enum Status : int { Asleep = 1, Called = 2, Locked = 3 };
    int64_t bossId = 0; ///< as in `GangDM::getCaptureById`
    int status = Locked;
    int64_t hp = 0; ///< left
    int64_t totalHp = 0;
    int64_t lordId = 0; ///< who fights it right now; 0: nobody
    int count = 0;      ///< resets used today
};

/// One of the things that a boss holds.
struct BossPrize {
    int index = 0; ///< of its box, from 1
    Award award = {};
    std::optional<int64_t> lordId = 0; ///< who took it; 0: still hidden; nothing: not to be taken yet
    std::string nick = {};
    bool operator==(const BossPrize&) const = default;
};

/// The bosses of gangs. Won fights against grain thieves fill a bar; when it is full, an officer calls a boss.
namespace PartyBossBO {

/// The others stay locked for now, whatever a server says.
inline constexpr int64_t OpenBoss = 201;

/// Applies answers; once, at the start of the program.
void connect();

void getCaptureBoss(Listener<> done, bool mask = true);
/// In the order of their ids; empty before they were asked for.
const std::vector<PartyBoss>& getBosses();
const PartyBoss* getBossDataById(int64_t bossId);
/// The one that was called; nothing when none was.
const PartyBoss* getFightBoss();

int getCallBoss(); ///< 0 to 100
void setCallBoss(const Value& progress);
// Seconds.
int64_t getRemainTime();   ///< until a full bar is lost
int64_t getBossDisapper(); ///< until the called boss leaves
int64_t getBattleCD();     ///< until the player may fight again

void callCaptureBoss(int64_t bossId, Listener<> done);

/// Who has fought already, and the hired hero; before the battle is prepared.
void getCaptureHeroList(int64_t bossId, Listener<> done);
bool heroHasFightBoss(int64_t heroId, bool hired = false);

/// Begins a prepared battle; somebody else may be faster.
void asynBeginBoss(const Fight& game, Listener<> done, Listener<> refused);
struct Damage {
    int64_t damage = 0;
    double percent = 0; ///< of all that the boss has, 0 to 1
};
/// Reports what the boss has left. What it brought is in the battle's `result`.
void asynEndBoss(const Fight& game, int64_t bossHp, int star, Listener<const Damage&> done);

/// By the VIP level, less those used.
int getResetsLeft(const PartyBoss& boss);
void resetCaptureBoss(int64_t bossId, Listener<> done);

/// Gangs by how fast they killed a boss; lords by what they did to it, in the gang and on all servers.
enum RankType : int { BOSS_RANK_TYPE_SPEED = 1, BOSS_RANK_TYPE_PARTY = 2, BOSS_RANK_TYPE_SERVER = 3 };
struct Rank {
    int64_t rank = 0;
    std::string name = {}; ///< of the gang or the lord
    int level = 1;
    int64_t seconds = 0; ///< of gangs: how long it took
    std::string passDate = {};
    int64_t icon = 0; ///< of lords: the portrait
    int64_t hurt = 0;
    std::vector<HeroTable> heroList = {};
};
void getRank(int64_t bossId, RankType type, Listener<const std::vector<Rank>&> done);

/// What there is to see of a boss's spoils: what the first one holds, what the called one holds, or the boxes
/// of the one that has fallen.
enum AwardType : int { BOSS_AWARD_TYPE_NEW = 0, BOSS_AWARD_TYPE_SHOW = 1, BOSS_AWARD_TYPE_GET = 2 };
/// The boxes of the boss that fell last; `noBox` when none is open to the player.
void getCaptureBossAwardList(Listener<> done, Listener<> noBox);
const std::vector<BossPrize>& getPrizes();
/// Everybody takes one.
bool hasGetBossAward();
/// Counted from 1. Shows what it was.
void getCaptureBossAward(int index, Listener<> done);

} // namespace PartyBossBO
