#include "gems/GemRecipeView.h"

#include "engine/pictures/Label.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "shell/Global.h"

GemRecipeView::GemRecipeView(const Gem& made, const std::vector<Award>& parts, size_t choices)
    : RecipeSheet(Extent, {made.gemName, Hue::Ink}) {
    auto target = make<ItemView>(BAG_KIND_GEM, made.keyId);
    target->extendItemViewToShowTipInfo();
    std::vector<Vec2> places = addTarget(target, parts.size() + choices);
    for (size_t i = 0; i < parts.size(); ++i) addPart(parts[i], places[i]);
    choices_.assign(places.begin() + static_cast<std::ptrdiff_t>(parts.size()), places.end());
}

void GemRecipeView::addNote(std::string_view words) {
    auto* note = add<Label>(words, FONTS_SIZE_SMALL - 1, Hue::Brown);
    note->setBox({Extent.width - 40, 0});
    note->setAlign(Align::Center);
    place(note, {Extent.width / 2, 128}, Top);
}
