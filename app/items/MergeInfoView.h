#pragma once

#include "kit/icons/RecipeSheet.h"

/// How a material is merged from its parts.
class MergeInfoView : public RecipeSheet {
public:
    MergeInfoView(Size size, std::string_view title, int64_t metaId, Opened opened = {});

    /// Lets the parts fly into the material, then calls.
    void mergeSuccCallback(std::function<void()> ended = {});

private:
    void addSingle(Ref<Node> target, const Award& part);

    Node* target_;
};
