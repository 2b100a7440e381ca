#pragma once

#include <string>
#include <vector>

/// The places where battles are fought.
namespace FightBackDM {

struct Background {
    std::vector<std::string> pictures; ///< side by side
    std::string fires;                 ///< the effect that lets its flames flicker; empty: nothing burns there
};
/// By the name that a stage gives; without one, and for unknown names, there are places as well.
Background getData(const std::string& name);

} // namespace FightBackDM
