#pragma once

#include "kit/icons/RecipeSheet.h"

/// How a material is merged from its parts.
class MergeInfoView : public RecipeSheet {
public:
    MergeInfoView(Size size, const ColoredText& title, int64_t metaId, Opened opened = {});

    /// Merges once, or tells why it can't be: `shortage` is for missing parts. Then the parts fly into the
    /// material; `merged` is called before that, `ended` when they are there.
    void merge(std::string_view shortage, std::function<void()> merged, std::function<void()> ended = {});

private:
    void addSingle(Ref<Node> target, const Award& part);
    void mergeSuccCallback(std::function<void()> ended);

    int64_t metaId_;
    Node* target_;
};
