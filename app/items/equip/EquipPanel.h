#pragma once

#include "engine/world/Node.h"
#include "items/equip/EquipPiece.h"

#include <functional>

/// The right sheet of the dialog of a piece of equipment: one way to make the piece better.
class EquipPanel : public Node {
public:
    /// As large as its sheet.
    EquipPanel(Node* sheet, const EquipPiece& piece);

    /// The piece isn't what it was.
    virtual void refresh() {}
    /// Calls when the player may leave: at once, unless something would be lost by it.
    virtual void leave(std::function<void()> left) { left(); }

protected:
    const EquipPiece& piece() const { return piece_; }

private:
    EquipPiece piece_;
};
