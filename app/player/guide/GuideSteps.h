#pragma once

#include <cstdint>

/// How far the newbie guide has come. It goes in four chains, whose furthest steps the account keeps; the
/// server hears of a step along with the action that it teaches.
namespace GuideSteps {

/// Tells the requests of the player; once, at the start of the program.
void connect();

/// A step begins.
void begin(int64_t step);
/// Whether its chain has come that far.
bool isDone(int64_t step);

} // namespace GuideSteps
