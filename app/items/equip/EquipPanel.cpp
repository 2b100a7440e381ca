#include "items/equip/EquipPanel.h"

EquipPanel::EquipPanel(Node* sheet, const Piece& piece)
    : piece_(piece) {
    setSize(sheet->size());
}
