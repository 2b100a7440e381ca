#include "kit/lists/ScrollPage.h"

#include "engine/world/Action.h"
#include "kit/Place.h"
#include "kit/lists/Cell.h"
#include "kit/lists/PageSlider.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double DragThreshold = 40;
constexpr double TurnSeconds = 0.4;

} // namespace

ScrollPage::ScrollPage(Rect place, Direction direction, std::optional<double> pageMargin)
    : direction_(direction)
    , pageMargin_(pageMargin)
    , touchRect_{0, 0, place.width, place.height}
    , container_(add<Node>()) {
    setPosition(place.x, place.y);
    setSize({place.width, place.height});
    setClip({0, 0, place.width, place.height});
    onTouch([this](const Touch& touch) { return take(touch); });
}

void ScrollPage::fill(size_t count, DrawPage draw) {
    removeAllCell();
    draw_ = std::move(draw);
    drawn_.assign(count, false);
    for (size_t i = 0; i < count; ++i) addCell(make<Cell>(size()));
}

void ScrollPage::draw(size_t index) {
    if (index >= drawn_.size() || drawn_[index]) return;
    drawn_[index] = true;
    if (auto draw = draw_) draw(getCellByIndex(index), index);
}

void ScrollPage::addCell(Ref<Cell> page) {
    insertCellAtIndex(std::move(page), cells_.size());
}

void ScrollPage::insertCellAtIndex(Ref<Cell> page, size_t index) {
    if (!page) return;
    container_->addChild(page);
    cells_.insert(cells_.begin() + static_cast<ptrdiff_t>(std::min(index, cells_.size())), std::move(page));
    layOut();
}

void ScrollPage::removeCellAtIndex(size_t index) {
    if (index >= cells_.size()) return;
    cells_[index]->remove();
    cells_.erase(cells_.begin() + static_cast<ptrdiff_t>(index));
    layOut();
}

void ScrollPage::removeAllCell() {
    touched_ = {};
    container_->removeAllChildren();
    cells_.clear();
    drawn_.clear();
    layOut();
}

Cell* ScrollPage::getCellByIndex(size_t index) const {
    return index < cells_.size() ? cells_[index].get() : nullptr;
}

void ScrollPage::layOut() {
    double end = startOf(cells_.size());
    for (size_t i = 0; i < cells_.size(); ++i) {
        Vec2 place = placeAt(-startOf(i));
        cells_[i]->setPosition(place.x, place.y);
    }
    container_->setSize(direction_ == DIRECTION_HORIZONTAL ? Size{end, size().height}
                                                           : Size{size().width, end});
    current_ = cells_.empty() ? 0 : std::min(current_, cells_.size() - 1);
}

double ScrollPage::startOf(size_t index) const {
    double start = 0;
    for (size_t i = 0; i < index; ++i) start += lengthOf(cells_[i]->size());
    return start;
}

void ScrollPage::scrollToCell(size_t index, bool animated) {
    if (cells_.empty()) return;
    current_ = std::min(index, cells_.size() - 1);
    // Led away from under a finger, a page is neither tapped nor held any longer.
    if (touched_.get() != getCurrentCell()) takeFromPage(pressPoint_);
    way_ = startOf(current_);
    lag_ = 0;
    container_->stopAllActions();
    if (animated)
        container_->run(moveTo(TurnSeconds, placeAt(way_)));
    else
        put(way_);
    draw(current_);
    if (auto shown = shown_) shown(current_);
    if (slider_) slider_->slide(current_);
}

void ScrollPage::put(double way) {
    way_ = way;
    container_->setPosition(placeAt(inRange(way + lag_)));
}

double ScrollPage::inRange(double way) const {
    double last = startOf(cells_.size()) - lengthOf({touchRect_.width, touchRect_.height});
    return std::clamp(way, 0.0, std::max(last, 0.0));
}

PageSlider* ScrollPage::createSlider(Node* parent, Vec2 at) {
    slider_ = parent->add<PageSlider>(direction_ == DIRECTION_VERTICAL, cells_.size());
    slider_->setPosition(at);
    slider_->slide(current_);
    return slider_.get();
}

bool ScrollPage::take(const Touch& touch) {
    if (cells_.empty()) return false;
    switch (touch.phase) {
    case TouchPhase::Began:
        dragging_ = false;
        pressPoint_ = touch.point;
        touched_ = getCurrentCell();
        getCurrentCell()->take(touch);
        break;
    case TouchPhase::Moved: drag(touch); break;
    case TouchPhase::Ended:
        if (dragging_)
            snap();
        else if (Ref<Cell> page = std::exchange(touched_, {}).get())
            page->finish(touch);
        break;
    case TouchPhase::Cancelled:
        takeFromPage(touch.point);
        // An awaited answer takes every touch, also in the midst of a swipe.
        if (dragging_) snap();
        break;
    }
    return true;
}

void ScrollPage::takeFromPage(Vec2 point) {
    Ref<Cell> page = std::exchange(touched_, {}).get();
    if (page) page->take({TouchPhase::Cancelled, point});
}

void ScrollPage::drag(const Touch& touch) {
    double way = along(touch.point) - along(pressPoint_);
    if (!dragging_) {
        if (std::abs(way) < DragThreshold) {
            if (Ref<Cell> page = touched_.get()) page->take(touch);
            return;
        }
        dragging_ = true;
        takeFromPage(touch.point);
        // Caught while it still turns to a page, it counts as being there, but goes on from where it is seen.
        container_->stopAllActions();
        pressWay_ = way_;
        lag_ = along(container_->position()) - inRange(way_);
    }
    // The page stays under the finger where a narrow window shows it smaller, too.
    way /= direction_ == DIRECTION_HORIZONTAL ? totalScale().x : totalScale().y;
    double length = lengthOf({touchRect_.width, touchRect_.height});
    if (auto gate = gate_; gate && !gate(inRange(pressWay_ + way) / length)) return;
    put(pressWay_ + way);
    double seen = along(container_->position()) / length;
    draw(static_cast<size_t>(seen));
    draw(static_cast<size_t>(seen) + 1);
}

void ScrollPage::snap() {
    double margin = pageMargin_.value_or(lengthOf(cells_[0]->size()) / 5);
    size_t last = cells_.size() - 1, page;
    if (way_ > startOf(current_)) {
        for (page = 0; page < last && startOf(page) + margin <= way_; ++page) {
        }
    } else {
        for (page = last; page > 0 && startOf(page) - margin >= way_; --page) {
        }
    }
    scrollToCell(page, true);
}

bool ScrollPage::onWheel(Vec2 notches) {
    if (cells_.size() < 2) return false;
    double turned = notchesAlong(direction_ == DIRECTION_VERTICAL, notches);
    if (turned == 0) return true;
    size_t next = turned > 0 ? current_ + 1 : current_ - 1;
    // One page after the other: many notches come at once.
    double left = std::abs(along(container_->position()) - way_);
    if (Touches::holds(this) || next >= cells_.size() || left > lengthOf(size()) / 2) return true;
    bool free = !gate_ || gate_(static_cast<double>(current_ + next) / 2);
    scrollToCell(free ? next : current_, true);
    return true;
}
