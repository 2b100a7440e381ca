#pragma once

#include <memory>

struct FightGame;

/// A battle from its lineup to its result, as screens, dialogs and requests hand it along. What there is to
/// know of it stands in `player/battle/FightGameBO.h`.
using Fight = std::shared_ptr<FightGame>;
