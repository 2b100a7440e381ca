#pragma once

#include "server/World.h"

/// What a lord finds on the first day: an army of one, and nothing that was done before.
void beginLord(World& world);
