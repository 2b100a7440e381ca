#pragma once

#include <string>

/// Tells the makers of the game of a state that can't be: tables and server differ. Once a login for each; the
/// game goes on.
void reportImpossible(const std::string& what);
