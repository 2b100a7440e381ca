#pragma once

#include "engine/world/Node.h"
#include "items/equip/EquipPiece.h"

class EquipView;

/// What a piece of equipment is and gives: at its present level, at the next, and by its imbued lines. Of a
/// divine weapon also what it does for its hero's main skill.
class PieceView : public Node {
public:
    PieceView(Size size, const EquipPiece& piece);

    /// All of it, after the piece has changed.
    void refresh();
    Node* icon() const;

private:
    void addIcon();
    void addName();
    void addAttributes(double bottom);
    void addSkill();

    EquipPiece piece_;
    EquipView* icon_ = nullptr;
};
