#pragma once

#include "server/World.h"

#include <string>

/// Where the client's picture of the player isn't the server's, to the last coin; empty when it is.
std::string findDesync(World& world);
