#pragma once

#include "kit/icons/RecipeSheet.h"

class EquipPiece;

/// The materials and coins that take a piece of equipment to its next level.
class EquipRecipeView : public RecipeSheet {
public:
    EquipRecipeView(Size size, const EquipPiece& piece, Opened opened);
};
