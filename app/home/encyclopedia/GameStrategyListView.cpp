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
    : FoldingList(place, {.toTop = 0.4, .vanish = 0.6, .close = 0.52}) {
    for (const Table::Row& article : articles().all()) addArticle(article["title"].text());
}

void GameStrategyListView::addArticle(const std::string& title) {
    auto cell = make<Cell>(Size{size().width, TitleHeight});
    auto* strip =
        place(cell->add<Sprite>(commonImage("info_bg_108.png")), {size().width / 2, TitleHeight}, Top);
    double middle = strip->size().height / 2;
    place(strip->add<Label>(title, FONTS_SIZE_BIG, Hue::PaleGold), {50, middle}, Left);
    auto* arrow = strip->add<Sprite>(commonImage("arrow_11.png"));
    arrows_.push_back(place(arrow, {strip->size().width - 50, middle}));
    cell->whenTapped([this, article = arrows_.size() - 1](Vec2) { onChosenTitle(article); });
    addTitle(cell);
}

void GameStrategyListView::onChosenTitle(size_t article) {
    choose(article);
    // It marks the title that was tapped last, also when that closes it.
    for (size_t i = 0; i < arrows_.size(); ++i)
        arrows_[i]->setPicture(commonImage(i == article ? "arrow_12.png" : "arrow_11.png"));
}

std::vector<Ref<Cell>> GameStrategyListView::createRows(size_t article) {
    auto words = make<Label>(articles().all()[article]["content"].text(), FONTS_SIZE_MEDIUM, Hue::PaleGold);
    words->setBox({size().width - 40, 0});
    auto cell = make<Cell>(Size{size().width, std::max(words->size().height, LeastHeight)});
    cell->addChild(place(words.get(), middleOf(cell.get())));
    return {cell};
}
