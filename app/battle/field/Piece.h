#pragma once

#include "engine/world/Geometry.h"
#include "protocol/Lineup.h"

/// A place on the field: a cell, and one of six spots in it, two across and three down. Columns outside 1 to 6
/// lie off the grid, where fighters come from.
struct Piece {
    static constexpr int MAX_ROW = LANES; ///< row 1 is the upper one
    static constexpr int MAX_COL = 6;     ///< column 1 is the attackers'
    static constexpr double CELL_WIDTH = 110;
    static constexpr double CELL_HEIGHT = 106;

    int row = 1;
    int col = 1;
    int index = 1; ///< the spot, 1 to 6

    /// On the page where the battle is.
    Vec2 getPos() const;
    /// The columns beside it, never off the grid.
    Piece prev() const;
    Piece next() const;

    bool operator==(const Piece&) const = default;
};
