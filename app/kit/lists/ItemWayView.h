#pragma once

#include "engine/world/Node.h"
#include "gamedata/items/BagKind.h"

#include <string_view>
#include <vector>

/// The stages where an item can be won, on a sheet of paper 375 wide and 360 high. Only those that can be won
/// again are told.
class ItemWayView : public Node {
public:
    /// With `leads` a tap on a stage that the player can fight opens the campaign's map there.
    ItemWayView(BagKind kind, int64_t id, const std::vector<int64_t>& stages, std::string_view title,
                bool leads);
};
