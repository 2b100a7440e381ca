#pragma once

#include "server/World.h"

/// What all fights of a lord's heroes share.
namespace Victory {

/// A fifth is due at the beginning, the rest when the fight is won.
int64_t firstShare(int64_t power);
/// Equal shares for all who fought; those of hired heroes are lost.
void shareHeroExp(World& world, const Value& heroIds, int64_t exp);

} // namespace Victory
