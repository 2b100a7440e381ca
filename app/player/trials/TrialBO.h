#pragma once

#include "gamedata/battle/BattleMode.h"
#include "player/battle/Fight.h"
#include "protocol/Listener.h"

/// The drills of the martial field and the trials of the five elements, by battle mode as in `TrialDM`.
namespace TrialBO {

inline constexpr int MF_SUCCESS_SCORE = 50; ///< a drill needs it

/// Applies answers; once, at the start of the program.
void connect();

bool isOpen(BattleMode mode);
/// Victories left today.
int getCount(BattleMode mode);
/// Seconds until the next fight.
int64_t getCdTime(BattleMode mode);
/// Whether any drill, or any element, can be fought now.
bool canDrill();
bool canFightElement();

/// Begins a prepared battle, which takes the first share of the power.
void asynBegin(const Fight& game, Listener<> done);
/// With a drill's score, or a trial's stars. What it brought is in the battle's `result`.
void asynEnd(const Fight& game, int scoreOrStar, Listener<> done);

} // namespace TrialBO
