#include "home/encyclopedia/GameStrategyListView.h"

#include "engine/Label.h"
#include "engine/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/Cell.h"
#include "shell/Global.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

constexpr double TitleHeight = 65;
constexpr double LeastHeight = 250; // of an article
constexpr int AboveArticles = 10;

constexpr double UnfoldSeconds = 0.5;
constexpr double FoldSeconds = 0.52;
constexpr double FadeSeconds = 0.25;

const Table& articles() {
    return DataBase::table("c_encyc_strategy");
}

} // namespace

GameStrategyListView::GameStrategyListView(Rect place)
    : ListView(place) {
    for (const Table::Row& article : articles().all()) addTitle(article["title"].text());
    addShades();
}

void GameStrategyListView::addTitle(const std::string& words) {
    auto cell = make<Cell>(Size{size().width, TitleHeight});
    cell->setZ(AboveArticles);
    auto* strip = place(cell->add<Sprite>(commonImage("info_bg_108.png")), middleOf(cell.get()));
    place(strip->add<Label>(words, FONTS_SIZE_MEDIUM, Hue::Gold), {50, strip->size().height / 2}, Left);
    Vec2 corner = {strip->size().width - 50, strip->size().height / 2};
    auto* closed = place(strip->add<Sprite>(commonImage("arrow_11.png")), corner);
    auto* open = place(strip->add<Sprite>(commonImage("arrow_12.png")), corner);
    open->setVisible(false);
    cell->whenTapped([this, article = titles_.size()](Vec2) { onChosenTitle(article); });
    titles_.push_back({cell.get(), closed, open});
    addCell(cell);
}

void GameStrategyListView::onChosenTitle(size_t article) {
    // Until the sheets lie still.
    setTouchEnabled(false);
    bool opens = open_ != article;
    for (size_t i = 0; i < titles_.size(); ++i) {
        titles_[i].open->setVisible(opens && i == article);
        titles_[i].closed->setVisible(!opens || i != article);
    }
    drawBack([this, article, opens] {
        if (opens)
            stretchOut(article);
        else
            setTouchEnabled(true);
    });
}

Ref<Cell> GameStrategyListView::createContent(size_t article) const {
    auto words = make<Label>(articles().all()[article]["content"].text(), FONTS_SIZE_SMALL, Hue::Cream);
    words->setBox({size().width - 60, 0});
    auto cell = make<Cell>(Size{size().width, std::max(words->size().height + 40, LeastHeight)});
    cell->setCascadeOpacity(true);
    cell->addChild(place(words.get(), middleOf(cell.get())));
    return cell;
}

void GameStrategyListView::stretchOut(size_t article) {
    double before = scrolled();
    Ref<Cell> content = createContent(article);
    double height = content->size().height;
    insertCellAtIndex(content, article + 1);
    open_ = article;
    scrollTo(before);
    for (size_t i = article + 1; i < titles_.size(); ++i) {
        Node* title = titles_[i].cell;
        Vec2 home = title->position();
        title->setPosition(home + Vec2{0, height});
        title->run(moveTo(UnfoldSeconds, home, Ease::CubicOut));
    }
    content->setOpacity(0);
    content->run(sequence(
        {delay(UnfoldSeconds - FadeSeconds), fadeIn(FadeSeconds), call([this] { setTouchEnabled(true); })}));
    scrollTo(static_cast<double>(article) * TitleHeight, true);
}

void GameStrategyListView::drawBack(std::function<void()> done) {
    if (!open_) return done();
    Ref<Cell> content = getCellAtIndex(*open_ + 1);
    double height = content->size().height;
    for (size_t i = *open_ + 1; i < titles_.size(); ++i)
        titles_[i].cell->run(moveBy(FoldSeconds, {0, height}, Ease::CubicOut));
    content->run(fadeOut(FadeSeconds));
    double left = getView()->size().height - height - viewLength();
    scrollTo(std::min(scrolled(), std::max(left, 0.0)), true);
    after(FoldSeconds, [this, done] {
        double before = scrolled();
        // The list lays them out now.
        for (const Title& title : titles_) title.cell->stopAllActions();
        removeCellAtIndex(*open_ + 1);
        open_ = {};
        scrollTo(before);
        done();
    });
}
