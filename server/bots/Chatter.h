#pragma once

#include "server/bots/Lords.h"

#include <random>

/// What the lords of this world tell everybody.
namespace Chatter {

struct Remark {
    Lords::Lord lord;
    const char* words = "";
};
/// By somebody of whom it is true. All remarks come in turn, by their number.
Remark make(int64_t number, std::mt19937& dice);

} // namespace Chatter
