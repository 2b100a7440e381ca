#include "kit/lists/GridList.h"

#include "kit/Place.h"
#include "kit/lists/Cell.h"

#include <algorithm>

struct GridList::Row : Cell {
    Row(Size size, size_t first, size_t end)
        : Cell(size)
        , first(first)
        , end(end) {}

    size_t first, end;
    /// Empty until the row comes into sight.
    std::vector<Node*> cards;
};

GridList::GridList(Rect place, size_t perRow, double rowLength, Draw draw, Direction direction)
    : ListView(place, direction)
    , perRow_(std::max<size_t>(perRow, 1))
    , rowLength_(rowLength)
    , draw_(std::move(draw)) {}

void GridList::dropCallbacks() {
    draw_ = {};
    tapped_ = {};
    ListView::dropCallbacks();
}

void GridList::fill(size_t count) {
    select({});
    rows_.clear();
    removeAllCell();
    count_ = count;
    Size row = direction() == Vertical ? Size{size().width, rowLength_} : Size{rowLength_, size().height};
    std::vector<Row*> rows;
    for (size_t first = 0; first < count; first += perRow_) {
        auto cell = make<Row>(row, first, std::min(first + perRow_, count));
        cell->whenTapped([this, row = cell.get()](Vec2 point) { tapAt(point, row); });
        addCell(cell);
        rows.push_back(cell.get());
    }
    rows_ = std::move(rows);
    drawSeen();
}

void GridList::refill(size_t count) {
    double offset = getContentOffset();
    double fromStart = direction() == Vertical ? offset - minContainerOffset() : offset;
    std::optional<size_t> selected = selected_;
    fill(count);
    double target = direction() == Vertical ? minContainerOffset() + fromStart : fromStart;
    if (minContainerOffset() < 0) setContentOffset(std::clamp(target, minContainerOffset(), 0.0));
    if (selected && *selected < count) select(selected);
}

void GridList::onScrolled() {
    ListView::onScrolled();
    drawSeen();
}

void GridList::drawSeen() {
    double offset = getContentOffset();
    double hidden = direction() == Vertical ? offset - minContainerOffset() : -offset;
    size_t first = hidden > 0 ? static_cast<size_t>(hidden / rowLength_) : 0;
    for (size_t i = first; i < rows_.size(); ++i) {
        if (static_cast<double>(i) * rowLength_ >= hidden + viewLength()) return;
        draw(rows_[i]);
    }
}

void GridList::draw(Row* row) {
    if (!row->cards.empty()) return;
    bool vertical = direction() == Vertical;
    double breadth = (vertical ? row->size().width : row->size().height) / static_cast<double>(perRow_);
    for (size_t i = row->first; i < row->end; ++i) {
        auto* card = row->add<Node>();
        double before = breadth * static_cast<double>(i - row->first);
        card->setSize(vertical ? Size{breadth, rowLength_} : Size{rowLength_, breadth});
        card->setPosition(vertical ? Vec2{before, 0} : Vec2{0, row->size().height - before - breadth});
        row->cards.push_back(card);
        if (draw_) draw_(card, i);
    }
}

void GridList::redraw(size_t index) {
    if (index >= count_) return;
    Row* row = rows_[index / perRow_];
    if (row->cards.empty()) return;
    Node* card = row->cards[index - row->first];
    card->removeAllChildren();
    if (draw_) draw_(card, index);
    if (selected_ == index) select(index);
}

Node* GridList::card(size_t index) {
    if (index >= count_) return nullptr;
    Row* row = rows_[index / perRow_];
    draw(row);
    return row->cards[index - row->first];
}

void GridList::tapAt(Vec2 screenPoint, const Row* row) {
    for (size_t i = 0; i < row->cards.size(); ++i) {
        if (!row->cards[i]->covers(screenPoint)) continue;
        size_t index = row->first + i;
        if (mark_) select(index);
        if (auto tapped = tapped_) tapped(index);
        return;
    }
}

void GridList::setMark(Ref<Node> mark) {
    if (mark_ && mark_->parent()) mark_->detach();
    mark_ = std::move(mark);
    if (selected_) select(selected_);
}

void GridList::select(std::optional<size_t> index) {
    selected_ = index && *index < count_ ? index : std::nullopt;
    if (!mark_) return;
    if (mark_->parent()) mark_->detach();
    if (!selected_) return;
    Node* on = card(*selected_);
    on->addChild(mark_, 5);
    place(mark_.get(), middleOf(on), Center);
}
