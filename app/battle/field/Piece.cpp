#include "battle/field/Piece.h"

#include <algorithm>

Vec2 Piece::getPos() const {
    constexpr double left = 250, bottom = 30;
    int across = (index - 1) % 2, down = (index - 1) / 2;
    return {left + (col - 1) * CELL_WIDTH + (across + 0.5) * CELL_WIDTH / 2,
            bottom + (MAX_ROW - row) * CELL_HEIGHT + (2.5 - down) * CELL_HEIGHT / 3};
}

Piece Piece::prev() const {
    return {row, std::max(1, col - 1), index};
}

Piece Piece::next() const {
    return {row, std::min(MAX_COL, col + 1), index};
}
