#pragma once

#include "engine/Node.h"

/// The lineup of the lord whom the server was last asked about ("getRivalHeros"), as six heads: the fronts of
/// the three lanes at the right, their rears at the left. 300 units wide and 290 high, it stands on its centre.
class ArenaRivalFormatView : public Node {
public:
    ArenaRivalFormatView();
};
