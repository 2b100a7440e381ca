#pragma once

#include "player/battle/Fight.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

#include <array>

/// A raid on some member's grain: three bands of thieves, whom all of the gang may fight, each member one.
struct PartyCapture {
    enum Status : int { Open = 0, InFight = 1, Beaten = 2 };
    int64_t captureBattleId = 0; ///< 0: none is looked at
    int64_t lordId = 0;          ///< whose grain it was
    std::array<int, 3> status = {};

    struct Fight {
        GangLord lord = {}; ///< without an id: a place that is still free
        bool won = false;
    };
    std::vector<Fight> fights = {}; ///< so far
};

/// Grain raids. They begin by chance when the player gives power or contributes; `session<Lord>().captureId` is
/// the player's own. Bands are told by their ids, 101 to 103, as in `GangDM::getCaptureById`.
namespace PartyCaptureBO {

inline constexpr int64_t CAPTURE_VIGOR_NEED = 1; ///< for each fight

/// Applies answers; once, at the start of the program.
void connect();

/// Asks about a raid, the player's own or one that a member has called to. Says so when it is over.
void getPartyCapture(int64_t captureBattleId, Listener<> done);
/// The one that was asked about last, while it lasts.
const PartyCapture* getCapture();
/// Seconds until the thieves are gone.
int64_t getTime();
bool hasFightedCapture(int64_t lordId);

/// Begins a prepared battle; somebody else may be faster.
void asynBeginCapture(const Fight& game, Listener<> done, Listener<> refused);
/// Reports it with its stars; 0: lost. What it brought is in the battle's `result`.
void asynEndCapture(const Fight& game, int star, Listener<> done);

/// The server has let loose a raid on the player; 0: it hasn't.
void trigger(int64_t captureBattleId, const char* cause);
/// Raids stay with the gang that the player leaves.
void leave();

} // namespace PartyCaptureBO
