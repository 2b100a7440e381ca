#pragma once

#include "protocol/Listener.h"

#include <cstdint>

/// How far the newbie guide has come. A step is a whole lesson here, as for the server. They go in four chains,
/// whose furthest steps the account keeps; the server hears of a step along with the action that it teaches.
namespace GuideSteps {

/// Raising a hero's star and promoting his equipment are chains of their own.
inline constexpr int StarStep = 223, PromoteStep = 300;
/// Only the device remembers the first of these, nobody the second, which comes again and again.
inline constexpr int DailyStep = 400, CaptureStep = 600;

/// Tells the requests of the player; once, at the start of the program.
void connect();

/// A step begins: from now on the actions that it teaches count for it.
void begin(int64_t step);
/// It is learnt.
void learn(int64_t step);
/// The player wants no more of it; `done` when the server knows.
void skip(Listener<> done);
/// The one that began last.
int64_t current();
/// Whether its chain has come that far.
bool isDone(int64_t step);

} // namespace GuideSteps
