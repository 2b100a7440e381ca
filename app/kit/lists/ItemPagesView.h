#pragma once

#include "kit/UIView.h"
#include "kit/lists/ItemPages.h"

#include <functional>
#include <optional>

class ItemSummary;

/// The base of the screens that show what the player holds: pages of items, and beside them a sheet of paper
/// that tells about the chosen one and leads to what can be done with it. An empty page has none.
class ItemPagesView : public UIView {
protected:
    ItemPagesView(std::string_view name, const std::vector<std::string>& captions, ItemPages::Style style);

    using Read = std::function<std::vector<ItemPages::Items>()>;
    void showItems(Read read);

    static constexpr Size Sheet = {324, 440};
    static constexpr Size ButtonSize = {138, 56};
    /// Writes on the empty sheet.
    virtual void tellAbout(const Award& item) = 0;
    /// What the item is, on the upper half of the sheet. Without a count, as many as the player has.
    ItemSummary* addSummary(const Award& item, std::optional<double> count = {});

    ItemPages* const pages_;
    Node* const sheet_;

private:
    void showChosen();
};
