#include "home/encyclopedia/GameStrategyListView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/Cell.h"
#include "shell/Global.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

constexpr double TitleHeight = 65;
constexpr double LeastHeight = 250; // of an article

const Table& articles() {
    return DataBase::table("c_encyc_strategy");
}

} // namespace

GameStrategyListView::GameStrategyListView(Rect place)
    : FoldingList(place) {
    for (const Table::Row& article : articles().all()) addArticle(article["title"].text());
}

void GameStrategyListView::addArticle(const std::string& title) {
    auto cell = make<Cell>(Size{size().width, TitleHeight});
    auto* strip = place(cell->add<Sprite>(commonImage("info_bg_108.png")), middleOf(cell.get()));
    double middle = strip->size().height / 2;
    place(strip->add<Label>(title, FONTS_SIZE_BIG, Hue::Gold), {50, middle}, Left);
    arrows_.push_back(place(strip->add<Sprite>(), {strip->size().width - 50, middle}));
    size_t article = arrows_.size() - 1;
    showOpen(article, false);
    cell->whenTapped([this, article](Vec2) { choose(article); });
    addTitle(cell);
}

void GameStrategyListView::showOpen(size_t article, bool open) {
    arrows_[article]->setPicture(commonImage(open ? "arrow_12.png" : "arrow_11.png"));
}

std::vector<Ref<Cell>> GameStrategyListView::createRows(size_t article) {
    auto words = make<Label>(articles().all()[article]["content"].text(), FONTS_SIZE_MEDIUM, Hue::Cream);
    words->setBox({size().width - 60, 0});
    auto cell = make<Cell>(Size{size().width, std::max(words->size().height + 40, LeastHeight)});
    cell->addChild(place(words.get(), middleOf(cell.get())));
    return {cell};
}
