#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/MultiPageView.h"

#include <vector>

class ItemView;
template<class T>
class CardList;

/// Items on pages under tabs, with one chosen on each page, as in a bag.
///
///     pages_ = panel->add<ItemPages>(Place, captions, ItemPages::VIEW_STYLE_NORMAL);
///     pages_->whenChosen([this] { tellAbout(pages_->chosen()); });
///     pages_->setItems(readBag());
class ItemPages : public MultiPageView {
public:
    using Items = std::vector<Award>;
    ItemPages(Rect place, const std::vector<std::string>& captions, Style style);

    /// All pages anew. One whose things are the same keeps its choice, others choose the first.
    void setItems(std::vector<Items> pages);
    /// On the page that is seen; nothing on an empty one.
    const Award* chosen() const;
    /// Told of another choice, and when the items have changed.
    void whenChosen(std::function<void()> chosen) { chosen_ = std::move(chosen); }

    /// Draws what stands on an empty page, in its middle.
    void whenEmpty(std::function<void(Node* middle, size_t page)> draw) { drawEmpty_ = std::move(draw); }
    /// Instead of the stack's own count.
    void whenCounted(std::function<void(ItemView* item)> write) { write_ = std::move(write); }

private:
    void fillPage(Node* page, size_t index);
    void draw(Node* card, const Award& item);
    void start(size_t index);
    void tell();

    std::vector<Items> items_;
    std::vector<CardList<Award>*> grids_;
    std::function<void()> chosen_;
    std::function<void(Node*, size_t)> drawEmpty_;
    std::function<void(ItemView*)> write_;
};
