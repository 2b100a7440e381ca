#pragma once

#include "items/RecipeSheet.h"

/// How a material is merged from its parts.
class MergeInfoView : public RecipeSheet {
public:
    MergeInfoView(Size size, std::string_view title, int64_t metaId, Opened opened = {});

    /// Lets the parts fly into the material, then calls.
    void mergeSuccCallback(std::function<void()> ended = {});

private:
    void addRecipe(const std::vector<Award>& recipe);

    int64_t metaId_;
    ItemView* target_ = nullptr;
};
