#include "kit/lists/ItemPages.h"

#include "engine/pictures/NinePatch.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"

#include <algorithm>
#include <utility>

namespace {

constexpr size_t PerRow = 4;
constexpr double RowHeight = 130;
/// Around the item, whose count stands in its corner.
constexpr Size Mark = {136, 136};

bool sameThings(const std::vector<Award>& a, const std::vector<Award>& b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](const Award& x, const Award& y) { return x.kind == y.kind && x.id == y.id; });
}

} // namespace

ItemPages::ItemPages(Rect place, const std::vector<std::string>& captions, Style style)
    : MultiPageView(
          place, captions, [this](Node* page, size_t index) { fillPage(page, index); }, style)
    , items_(captions.size())
    , grids_(captions.size()) {
    whenChanged([this](size_t) { tell(); });
}

void ItemPages::fillPage(Node* page, size_t index) {
    auto* grid = page->add<CardList<Award>>(Rect{0, 0, size().width, size().height}, PerRow, RowHeight,
                                            [this](Node* card, const Award& item) { draw(card, item); });
    grids_[index] = grid;
    grid->setMark(make<NinePatch>(commonImage("chose_bg_1.png"), Mark));
    grid->whenTapped([this](const Award&) { tell(); });
    grid->addShades();
    grid->createSlider();
    start(index);
}

void ItemPages::draw(Node* card, const Award& item) {
    auto* view = place(card->add<ItemView>(item.kind, item.id), middleOf(card));
    if (write_)
        write_(view);
    else
        view->setCount(item.count);
}

void ItemPages::start(size_t index) {
    constexpr int64_t Prompt = 1;
    CardList<Award>* grid = grids_[index];
    grid->fill(items_[index]);
    grid->select(0);
    Node* page = grid->parent();
    if (Node* prompt = page->childByTag(Prompt)) prompt->remove();
    if (!items_[index].empty() || !drawEmpty_) return;
    auto* prompt = place(page->add<Node>(), middleOf(grid));
    prompt->setTag(Prompt);
    drawEmpty_(prompt, index);
}

void ItemPages::setItems(std::vector<Items> pages) {
    pages.resize(items_.size());
    std::swap(items_, pages);
    for (size_t page = 0; page < items_.size(); ++page) {
        if (!grids_[page]) continue;
        if (!sameThings(items_[page], pages[page])) {
            start(page);
            continue;
        }
        for (size_t i = 0; i < items_[page].size(); ++i)
            if (items_[page][i].count != pages[page][i].count) grids_[page]->change(i, items_[page][i]);
    }
    if (!grids_[getPageIndex()]) setPageIndex(getPageIndex());
    tell();
}

const Award* ItemPages::chosen() const {
    const CardList<Award>* grid = grids_[getPageIndex()];
    return grid ? grid->chosen() : nullptr;
}

void ItemPages::tell() {
    if (auto chosen = chosen_) chosen();
}
