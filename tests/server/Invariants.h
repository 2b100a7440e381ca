#pragma once

#include <string>

/// What no honest game can lead to in the state of the player who is logged in: money below nothing, a hero of
/// nine stars. Empty when all is possible.
std::string brokenInvariant();
