#pragma once

#include "protocol/Request.h"

#include <cstdint>
#include <functional>
#include <random>

/// The answer with one to four places changed, at any depth: missing, null, of another kind, negative, huge or
/// empty.
Value mangled(const Value& answer, std::mt19937& random);

/// Has every request of the catalogue accepted with mangled answers. The same seed gives the same ones.
///
/// `check` runs after each; whoever applies answers must then hold what is possible in the game.
void feedMangledAnswers(uint32_t seed, int rounds, const std::function<void(const Request&)>& check = {});
