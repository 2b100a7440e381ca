#include "kit/lists/GridList.h"

#include "engine/pictures/Label.h"
#include "engine/world/Action.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/Cell.h"
#include "kit/text/KeepApart.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"

#include <algorithm>

namespace {

constexpr double PressedScale = 0.96;

} // namespace

struct GridList::Row : Cell {
    Row(GridList& list, Size size, size_t first, size_t end)
        : Cell(size)
        , list(list)
        , first(first)
        , end(end) {}

    Node* cardAt(Vec2 screenPoint) const {
        auto found = std::ranges::find_if(cards, [&](Node* card) { return card->covers(screenPoint); });
        return found == cards.end() ? nullptr : *found;
    }

    /// A card that can be tapped gives way under the finger.
    void take(const Touch& touch) override {
        Cell::take(touch);
        if (touch.phase == TouchPhase::Began) {
            start = cardAt(touch.point);
            if (list.tapped_ && !touchesButton()) pressed = start;
        }
        if (!pressed || touch.phase == TouchPhase::Moved) return;
        bool down = touch.phase == TouchPhase::Began;
        pressed->run(scaleTo(0.08, down ? PressedScale : 1));
        if (!down) pressed = {};
    }

    void onTap(Vec2 screenPoint) override {
        auto card = std::ranges::find(cards, cardAt(screenPoint));
        // A finger that slid on to the neighbour has tapped neither.
        if (card == cards.end() || start.get() != *card) return;
        list.tap(first + static_cast<size_t>(card - cards.begin()));
    }

    GridList& list;
    size_t first, end;
    /// Empty until the row comes into sight.
    std::vector<Node*> cards;
    /// Where the finger came down, and what gave way there.
    Handle<Node> start, pressed;
};

GridList::GridList(Rect place, size_t perRow, double rowLength, Draw draw, Direction direction)
    : ListView(place, direction)
    , perRow_(std::max<size_t>(perRow, 1))
    , rowLength_(rowLength)
    , draw_(std::move(draw)) {}

void GridList::fill(size_t count) {
    select({});
    rows_.clear();
    removeAllCell();
    // Where one has gone, the next lies under the finger.
    if (count < count_) ManagerUI::outlastDoubleTap(this);
    count_ = count;
    filled_ = true;
    Size row =
        direction() == DIRECTION_VERTICAL ? Size{size().width, rowLength_} : Size{rowLength_, size().height};
    std::vector<Row*> rows;
    for (size_t first = 0; first < count; first += perRow_) {
        auto cell = make<Row>(*this, row, first, std::min(first + perRow_, count));
        addCell(cell);
        rows.push_back(cell.get());
    }
    rows_ = std::move(rows);
    drawSeen();
    showEmptyText();
}

void GridList::refill(size_t count) {
    std::optional<size_t> selected = selected_;
    changeInPlace([this, count] { fill(count); });
    select(selected);
}

void GridList::onScrolled() {
    ListView::onScrolled();
    drawSeen();
}

void GridList::drawSeen() {
    double distance = scrolled();
    size_t first = distance > 0 ? static_cast<size_t>(distance / rowLength_) : 0;
    for (size_t i = first; i < rows_.size(); ++i) {
        if (static_cast<double>(i) * rowLength_ >= distance + viewLength()) return;
        draw(rows_[i]);
    }
}

void GridList::draw(Row* row) {
    if (!row->cards.empty()) return;
    bool vertical = direction() == DIRECTION_VERTICAL;
    double breadth = (vertical ? row->size().width : row->size().height) / static_cast<double>(perRow_);
    for (size_t i = row->first; i < row->end; ++i) {
        auto* card = row->add<Node>();
        double before = breadth * static_cast<double>(i - row->first);
        card->setSize(vertical ? Size{breadth, rowLength_} : Size{rowLength_, breadth});
        Vec2 corner = vertical ? Vec2{before, 0} : Vec2{0, row->size().height - before - breadth};
        place(card, corner + middleOf(card), Center);
        row->cards.push_back(card);
        fillCard(card, i);
    }
}

void GridList::fillCard(Node* card, size_t index) {
    if (draw_) draw_(card, index);
    keepApart(card);
}

void GridList::redraw(size_t index) {
    if (index >= count_) return;
    Row* row = rows_[index / perRow_];
    if (row->cards.empty()) return;
    Node* card = row->cards[index - row->first];
    card->removeAllChildren();
    fillCard(card, index);
    if (selected_ == index) select(index);
}

void GridList::setEmptyText(std::string_view text) {
    emptyText_ = text;
    showEmptyText();
}

void GridList::showEmptyText() {
    if (emptyLabel_) emptyLabel_->remove();
    if (!filled_ || count_ > 0 || emptyText_.empty()) return;
    emptyLabel_ = place(add<Label>(emptyText_, FONTS_SIZE_SMALL, Hue::Muted), middleOf(this), Center);
}

Node* GridList::card(size_t index) {
    if (index >= count_) return nullptr;
    Row* row = rows_[index / perRow_];
    draw(row);
    return row->cards[index - row->first];
}

void GridList::tap(size_t index) {
    if (mark_) select(index);
    if (!tapped_) return;
    if (!sound_.empty()) ManagerSound::playSound(sound_);
    auto tapped = tapped_;
    tapped(index);
}

void GridList::show(size_t index, bool animated) {
    if (index < count_) scrollTo(static_cast<double>(index / perRow_) * rowLength_, animated);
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
