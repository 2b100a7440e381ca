#pragma once

#include "server/World.h"

/// Puts a letter into the lord's box: one of the kinds whose words the client knows, with what they need.
void sendLetter(World& world, int type, const Value& awards, const Value& param = {});
