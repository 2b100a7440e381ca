#include "kit/lists/FoldingList.h"

#include "engine/world/Action.h"
#include "kit/lists/Cell.h"

#include <algorithm>

namespace {

constexpr int OverRows = 10;

constexpr double UnfoldSeconds = 0.5, AppearSeconds = 0.25, RowDelay = 0.03;
constexpr double FoldSeconds = 0.42, VanishSeconds = 0.3;
/// Rows rise into their places.
constexpr double Rise = 70;

} // namespace

FoldingList::FoldingList(Rect place)
    : ListView(place) {
    addShades();
}

void FoldingList::addTitle(Ref<Cell> title) {
    title->setZ(OverRows);
    titles_.push_back(title.get());
    addCell(std::move(title));
}

void FoldingList::choose(size_t title) {
    bool closes = open_ == title;
    for (size_t i = 0; i < titles_.size(); ++i) showOpen(i, i == title && !closes);
    // Until the rows have come to rest.
    setTouchEnabled(false);
    drawBack([this, title, closes] {
        if (!closes) return stretchOut(title);
        setTouchEnabled(true);
    });
}

void FoldingList::stretchOut(size_t title) {
    double distance = scrolled();
    std::vector<Ref<Cell>> rows = createRows(title);
    open_ = title;
    rows_ = rows.size();
    room_ = 0;
    for (size_t i = 0; i < rows_; ++i) {
        room_ += rows[i]->size().height;
        insertCellAtIndex(rows[i], title + 1 + i);
    }
    scrollTo(distance);
    scrollTo(getView()->size().height - titles_[title]->position().y - titles_[title]->size().height, true);

    for (size_t i = 0; i < rows_; ++i) {
        Vec2 home = rows[i]->position();
        rows[i]->setCascadeOpacity(true);
        rows[i]->setOpacity(0);
        rows[i]->setPosition(home - Vec2{0, Rise});
        rows[i]->run(sequence({delay(RowDelay * static_cast<double>(i)),
                               together({fadeIn(AppearSeconds), moveTo(UnfoldSeconds, home, Ease::BackOut)})}));
    }
    for (size_t i = title + 1; i < titles_.size(); ++i) {
        Vec2 home = titles_[i]->position();
        titles_[i]->setPosition(home + Vec2{0, room_});
        titles_[i]->run(moveTo(UnfoldSeconds, home, Ease::CubicOut));
    }
    after(UnfoldSeconds + RowDelay * static_cast<double>(rows_), [this] { setTouchEnabled(true); });
}

void FoldingList::drawBack(std::function<void()> done) {
    if (!open_) return done();
    double top = getView()->size().height - titles_[*open_]->position().y - scrolled();
    if (top >= size().height || top + room_ <= 0) {
        removeRows();
        return done();
    }
    for (size_t i = 1; i <= rows_; ++i) getCellAtIndex(*open_ + i)->run(fadeOut(VanishSeconds));
    for (size_t i = *open_ + 1; i < titles_.size(); ++i)
        titles_[i]->run(moveBy(FoldSeconds, {0, room_}, Ease::CubicInOut));
    double end = std::max(getView()->size().height - room_ - size().height, 0.0);
    if (scrolled() > end) scrollTo(end, true);
    after(FoldSeconds, [this, done = std::move(done)] {
        removeRows();
        done();
    });
}

void FoldingList::removeRows() {
    double distance = scrolled();
    for (Cell* title : titles_) title->stopAllActions();
    for (size_t i = rows_; i > 0; --i) removeCellAtIndex(*open_ + i);
    open_ = {};
    scrollTo(distance);
}
