#pragma once

#include <string>

// The whole client through the night, in game time. Each gives what went wrong; nothing when all went well.

/// Sleeps over midnight again and again. The server has forgotten the session each time, and keeps one an
/// account; each of its answers takes so many seconds.
std::string playMornings(int mornings, double seconds);
/// A day and a night in town, then the network comes back.
std::string playNightWithoutNetwork();
