#pragma once

#include "engine/services/Http.h"

/// Spaces the exchanges of a running game, so that a busy player doesn't flood the server: one a second starts.
namespace RequestQueue {

/// Starts an exchange at once when none started within this second of the device's clock, else a second or more
/// later, in order, or when the login ends. It is written when it leaves: the session may be another one by
/// then. The answer comes between two steps of the loop.
void start(std::function<Http::Request()> write, std::function<void(const Http::Answer&)> done);

/// At the program's end: what is still to be sent leaves now, and has so many seconds to arrive. Nobody hears
/// the answers.
void finish(double seconds);

} // namespace RequestQueue
