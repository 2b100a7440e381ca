#pragma once

#include "gamedata/items/BagKind.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

#include <vector>

/// What a raid chapter left to the gang, and who would like it: `session<GangLoot>()`.
struct GangLoot {
    struct Item {
        Award award = {};
        std::vector<GangLord> applyRank = {}; ///< first come, first listed
    };
    int raidId = 0;
    std::vector<Item> items = {};
    int official = OFFICIAL_NONE; ///< what the player may do with it
};

/// Sharing the loot of raids. Everybody may wait for one thing at a time. The server hands pieces out by and by
/// to those who came first, and the master may choose himself.
namespace GangLootBO {

/// Applies answers; once, at the start of the program.
void connect();

void asynRewardApply(int chapter, Listener<> done);

/// Nothing when the chapter left no such thing.
const GangLoot::Item* find(const Award& item);
struct Application {
    int rank = 0; ///< 0: not among them
    int num = 0;  ///< of all who wait
};
Application getMyApply(const GangLoot::Item& item);
/// What the player waits for; nothing when for nothing.
const GangLoot::Item* getMyApplyProp();

// These tell nothing when the server has declined.

/// Waits for a thing, no longer for the one before.
void asynApply(const Award& item, Listener<> done);
void asynWithdraw(const Award& item, Listener<> done);
/// The master gives one piece to somebody who waits.
void asynAllot(const Award& item, int64_t lordId, Listener<> done);

/// Who got what.
struct Allotment {
    Award prop = {};
    std::string toName = {};
    int type = 1;     ///< by the server (1) or by the master (2)
    int64_t time = 0; ///< seconds since 1970
};
void asynAllotHis(Listener<const std::vector<Allotment>&> done);

} // namespace GangLootBO
