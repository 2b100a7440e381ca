#pragma once

#include "gamedata/items/BagKind.h"
#include "items/equip/EquipPanel.h"
#include "player/heroes/EquipBO.h"

#include <vector>

class Label;
class MenuButton;
class MergeInfoView;
class RecipeSheet;

/// Takes a piece of equipment to its next level. Each material leads on to how it is merged or where it is
/// found; a row of pictures above leads back.
class MaterialMergeView : public EquipPanel {
public:
    MaterialMergeView(Node* sheet, const EquipPiece& piece);

    void refresh() override;
    /// What the button does at the moment: upgrades, merges or goes back.
    void mergeCallback();

private:
    void show();
    void showPath();
    void showUpgrade();
    void showMaterial(const Award& material);
    void open(const Award& material);
    /// Leaves so many materials of the way in place.
    void goBack(size_t depth);
    void upgrade();
    void pointOutShortage();

    /// The materials that were opened one from another.
    std::vector<Award> path_;
    Node* trail_ = nullptr;
    Node* content_ = nullptr;
    RecipeSheet* needs_ = nullptr;
    MergeInfoView* recipe_ = nullptr;
    Label* state_;
    MenuButton* button_;
    Handle<Node> hint_;
};
