#pragma once

#include "engine/Node.h"
#include "items/equip/Piece.h"

#include <functional>

/// The right sheet of the dialog of a piece of equipment: one way to make the piece better.
class EquipPanel : public Node {
public:
    /// As large as its sheet.
    EquipPanel(Node* sheet, const Piece& piece);

    /// The piece has a new level.
    virtual void refresh() {}
    /// Calls when the player may leave: at once, unless something would be lost by it.
    virtual void leave(std::function<void()> left) { left(); }

protected:
    const Piece& piece() const { return piece_; }

private:
    Piece piece_;
};
