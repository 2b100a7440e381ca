#include "items/equip/EquipPanel.h"

EquipPanel::EquipPanel(Node* sheet, const EquipPiece& piece)
    : piece_(piece) {
    setSize(sheet->size());
}
