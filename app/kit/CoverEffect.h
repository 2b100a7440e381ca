#pragma once

#include "kit/Interlude.h"

#include <functional>
#include <string>

/// An effect that plays once in the middle of the screen, while nothing can be touched: thieves run off with
/// the gang's grain, a prize box opens. `make<CoverEffect>(...)` on the running scene; it goes by itself.
class CoverEffect : public Interlude {
public:
    /// The effect and its skeleton as in `ArmatureHelper::createEffect`.
    CoverEffect(const std::string& effect, const std::string& skeleton, std::function<void()> done = {});
};
