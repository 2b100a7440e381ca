#include "kit/lists/FoldingList.h"

#include "engine/world/Action.h"
#include "kit/lists/Cell.h"

#include <algorithm>

namespace {

constexpr int OverRows = 10;

constexpr double UnfoldSeconds = 0.5, AppearSeconds = 0.25, RowDelay = 0.03, BackSeconds = 0.4;
/// Rows rise into their places.
constexpr double Rise = 70;

} // namespace

FoldingList::FoldingList(Rect place, const Pace& pace)
    : ListView(place)
    , pace_(pace) {
    addShades();
}

void FoldingList::addTitle(Ref<Cell> title) {
    title->setZ(OverRows);
    titles_.push_back(title.get());
    addCell(std::move(title));
}

bool FoldingList::choose(size_t title) {
    bool opens = open_ != title;
    // Until the rows have come to rest.
    setTouchEnabled(false);
    drawBack([this, title, opens] {
        if (opens) return stretchOut(title);
        setTouchEnabled(true);
    });
    return opens;
}

double FoldingList::offsetAtTop(size_t title) const {
    return size().height - titles_[title]->position().y - titles_[title]->size().height;
}

void FoldingList::stretchOut(size_t title) {
    getView()->stopAllActions();
    getView()->run(moveTo(pace_.toTop, {0, offsetAtTop(title)}, Ease::BackOut));
    after(pace_.toTop, [this, title] { insertRows(title); });
}

void FoldingList::insertRows(size_t title) {
    std::vector<Ref<Cell>> rows = createRows(title);
    open_ = title;
    rows_ = rows.size();
    room_ = 0;
    for (size_t i = 0; i < rows_; ++i) {
        room_ += rows[i]->size().height;
        insertCellAtIndex(rows[i], title + 1 + i);
    }
    setContentOffset(offsetAtTop(title));

    for (size_t i = 0; i < rows_; ++i) {
        Vec2 home = rows[i]->position();
        rows[i]->setCascadeOpacity(true);
        rows[i]->setOpacity(0);
        rows[i]->setPosition(home - Vec2{0, Rise});
        rows[i]->run(sequence({delay(RowDelay * static_cast<double>(i + 1)),
                               together({fadeTo(AppearSeconds, 255, Ease::ExponentialIn),
                                         moveTo(UnfoldSeconds, home, Ease::BackOut)})}));
    }
    for (size_t i = title + 1; i < titles_.size(); ++i) {
        Vec2 home = titles_[i]->position();
        titles_[i]->setPosition(home + Vec2{0, room_});
        titles_[i]->run(moveTo(UnfoldSeconds, home));
    }
    after(RowDelay + UnfoldSeconds, [this] { setTouchEnabled(true); });
}

void FoldingList::drawBack(std::function<void()> done) {
    if (!open_) return done();
    double top = titles_[*open_]->position().y + getContentOffset();
    bool above = top - room_ >= size().height;
    if (top <= 0 || above) {
        removeRows(above ? 0 : room_);
        return done();
    }
    for (size_t i = 1; i <= rows_; ++i) getCellAtIndex(*open_ + i)->run(fadeOut(pace_.vanish));
    for (size_t i = *open_ + 1; i < titles_.size(); ++i) titles_[i]->run(moveBy(pace_.close, {0, room_}));
    after(pace_.vanish, [this, done = std::move(done)] {
        removeRows(room_);
        backToEnd();
        done();
    });
}

void FoldingList::removeRows(double rise) {
    double offset = getContentOffset() + rise;
    for (Cell* title : titles_) title->stopAllActions();
    for (size_t i = rows_; i > 0; --i) removeCellAtIndex(*open_ + i);
    open_ = {};
    setContentOffset(offset);
}

void FoldingList::backToEnd() {
    double end = std::max(minContainerOffset(), 0.0);
    if (getContentOffset() > end) getView()->run(moveTo(BackSeconds, {0, end}, Ease::BackOut));
}
