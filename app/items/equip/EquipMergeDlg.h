#pragma once

#include "items/equip/EquipPiece.h"
#include "kit/dialogs/PairDialog.h"

#include <array>

class EquipPanel;
class MenuButton;
class PieceView;

/// The dialog of one piece of an own hero's equipment: on the left what it gives, on the right how to make it
/// better.
class EquipMergeDlg : public PairDialog {
public:
    EquipMergeDlg(int64_t heroId, int slot);

    enum Page { Upgrade, Imbue, Refine };
    void show(Page page);
    /// For a guide that presses its buttons.
    EquipPanel* panel() const { return panel_; }

private:
    void addTabs();
    void choose(Page page);
    std::string refusal(Page page) const;
    void refresh();
    void celebrateUpgrade();

    EquipPiece piece_;
    PieceView* view_;
    std::array<MenuButton*, 3> tabs_ = {};
    EquipPanel* panel_ = nullptr;
};
