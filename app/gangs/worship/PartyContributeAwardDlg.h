#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/dialogs/TriumphDlg.h"

#include <vector>

/// Thanks for an offering: what the gang has gained by it, and the player.
class PartyContributeAwardDlg : public TriumphDlg {
public:
    PartyContributeAwardDlg(const std::vector<Award>& awards, int64_t partyExp);
};
