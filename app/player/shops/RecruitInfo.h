#pragma once

#include <cstdint>

/// The free draws of the recruit hall, by kind (1 coins, 2 ingots) and type (1 one draw, 2 ten). The clock
/// counts them down.
namespace RecruitInfo {

/// Applies answers; once, at the start of the program.
void connect();

/// Whether the server has told of such draws; until then all else here is 0.
bool isKnown(int kind, int type);
int64_t getFreeTimes(int kind, int type);
/// Seconds until the next free draw; 0 or less: no wait.
int64_t getCdTimes(int kind, int type);
/// Whether the first draw, which carries a promised prize, is still to come.
bool isFirstTimes(int kind, int type);

/// Whether some draw is free now.
bool canRecruitFree();

} // namespace RecruitInfo
