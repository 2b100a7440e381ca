#pragma once

#include "gamedata/items/GemDM.h"
#include "kit/icons/RecipeSheet.h"

/// What a gem is made or raised from: things of the bag, and other gems that the player chooses.
class GemRecipeView : public RecipeSheet {
public:
    /// `choices` are the places left free behind the parts.
    GemRecipeView(const Gem& made, const std::vector<Award>& parts, size_t choices = 0);

    void addNote(std::string_view words);
    /// Counts from 0.
    Vec2 choicePlace(size_t choice) const { return choices_[choice]; }

    static constexpr Size Extent = {388, 420};

private:
    std::vector<Vec2> choices_;
};
