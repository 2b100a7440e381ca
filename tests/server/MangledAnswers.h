#pragma once

#include "protocol/Request.h"

#include <cstdint>
#include <functional>

/// Has every request of the catalogue accepted with answers that no honest server gives: fields that are
/// missing, null, of another kind, negative, huge or empty. The same seed gives the same answers.
///
/// `check` runs after each; whoever applies answers must then hold what is possible in the game.
void feedMangledAnswers(uint32_t seed, int rounds, const std::function<void(const Request&)>& check = {});
