#pragma once

#include "tests/player/RandomDay.h"

/// A lord of this world's own, as `./run` begins him, but a strong and a rich one, among all the others.
class StrongLord : public RandomDay {
protected:
    StrongLord();
    /// Applies to a gang and looks what has come of it.
    void join(int64_t partyId);
    /// The gang as it is now: the lord's own, or those that he could join.
    void visitGang();

    /// One takes him at once, the officers of the other think about it.
    static constexpr int64_t SomeGang = 1001, StrictGang = 1002;
};
