#pragma once

#include "engine/services/Value.h"

/// The answer as a server gives it that has more of everything: names as long as anybody can type them, its own
/// words twice as long, eight prizes in each list, among them all kinds of money and things, riches and damage
/// of nine digits, prices in any money, and more rows.
Value generous(const std::string& request, const Value& answer);
