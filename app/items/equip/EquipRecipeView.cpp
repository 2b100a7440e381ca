#include "items/equip/EquipRecipeView.h"

#include "gamedata/items/EquipDM.h"
#include "items/equip/EquipPiece.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// Places from the middle, by how many materials there are.
std::vector<Vec2> placesFor(size_t count) {
    constexpr double X = 82, Y = 66;
    switch (count) {
    case 1: return {{0, 0}};
    case 2: return {{-X, 0}, {X, 0}};
    case 3: return {{-X, Y}, {X, Y}, {0, -Y}};
    default: return {{-X, Y}, {X, Y}, {-X, -Y}, {X, -Y}};
    }
}

} // namespace

EquipRecipeView::EquipRecipeView(Size size, const EquipPiece& piece, Opened opened)
    : RecipeSheet(size, {piece.name(), Hue::Ink}, std::move(opened)) {
    const std::vector<Award>& recipe = EquipDM::getEquipMergeTable(piece.hero(), piece.slot());
    addCost(text("HeroText", 103), EquipDM::getHeroEquipUpgradeCost(piece.hero(), piece.slot()));
    std::vector<Vec2> places = placesFor(recipe.size());
    for (size_t i = 0; i < std::min(recipe.size(), places.size()); ++i)
        addPart(recipe[i], middleOf(this) + places[i] + Vec2{0, 18}, 0.78);
}
