#include "kit/lists/ListView.h"

#include "engine/pictures/NinePatch.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "kit/Place.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ListViewSlider.h"
#include "kit/text/KeepApart.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double DragInches = 0.04375;
/// Share of a drag that is followed beyond the ends.
constexpr double SCROLL_DAMP_FACTOR = 0.33;
constexpr double SCROLL_DEACCEL_RATE = 0.93;
constexpr double SCROLL_DEACCEL_DIST = 1; // units a step
/// Units a step for a notch of the wheel, which leads about a row further.
constexpr double WheelSpeed = 8.5;
/// Share of the view by which a glide may overrun an end.
constexpr double OverrunShare = 0.2;
constexpr double SCROLL_ROLLBACK_FACTOR = 0.15;
constexpr double FootRoom = 10;
constexpr int ShadeOpacity = 150;

} // namespace

ListView::ListView(Rect place, Direction direction)
    : direction_(direction)
    , container_(add<Node>()) {
    setPosition(place.x, place.y);
    setSize({place.width, place.height});
    setClip({0, 0, place.width, place.height});
    container_->setPosition(placeAt(0));
    onTouch([this](const Touch& touch) { return take(touch); }, false);
}

ListView::~ListView() = default;

void ListView::addCell(Ref<Cell> cell) {
    insertCellAtIndex(std::move(cell), cells_.size());
}

void ListView::insertCellAtIndex(Ref<Cell> cell, size_t index) {
    if (!cell) return;
    keepApart(cell.get());
    container_->addChild(cell);
    cells_.insert(cells_.begin() + static_cast<ptrdiff_t>(std::min(index, cells_.size())), std::move(cell));
    layOut();
}

void ListView::removeCellAtIndex(size_t index) {
    if (index >= cells_.size()) return;
    cells_[index]->remove();
    cells_.erase(cells_.begin() + static_cast<ptrdiff_t>(index));
    layOut();
}

void ListView::removeAllCell() {
    container_->removeAllChildren();
    cells_.clear();
    layOut();
}

Cell* ListView::getCellAtIndex(size_t index) const {
    return index < cells_.size() ? cells_[index].get() : nullptr;
}

void ListView::layOut() {
    Size content;
    for (const Ref<Cell>& cell : cells_) {
        Size size = cell->size();
        if (direction_ == DIRECTION_VERTICAL)
            content = {std::max(content.width, size.width), content.height + size.height};
        else
            content = {content.width + size.width, std::max(content.height, size.height)};
    }
    if (direction_ == DIRECTION_VERTICAL) content.height += FootRoom;
    container_->setSize(content);

    Vec2 corner = {0, content.height};
    for (const Ref<Cell>& cell : cells_) {
        if (direction_ == DIRECTION_VERTICAL) {
            corner.y -= cell->size().height;
            cell->setPosition(corner);
        } else {
            cell->setPosition(corner.x, 0);
            corner.x += cell->size().width;
        }
    }
    current_ = cells_.empty() ? 0 : std::min(current_, cells_.size() - 1);

    if (slider_) slider_->setBarPercent(viewLength() / contentLength());
    move(0, false);
}

void ListView::changeInPlace(const std::function<void()>& change) {
    double distance = scrolled();
    bool gliding = gliding_;
    change();
    scrollTo(distance);
    if (gliding) glide();
}

void ListView::setTouchRect(Rect rect) {
    touchRect_ = rect;
    layOut();
}

double ListView::viewLength() const {
    Size view = touchRect_ ? Size{touchRect_->width, touchRect_->height} : size();
    return direction_ == DIRECTION_VERTICAL ? view.height : view.width;
}

double ListView::contentLength() const {
    return direction_ == DIRECTION_VERTICAL ? container_->size().height : container_->size().width;
}

double ListView::inRange(double distance) const {
    return std::clamp(distance, 0.0, hidden());
}

double ListView::hidden() const {
    return std::max(contentLength() - viewLength(), 0.0);
}

Vec2 ListView::placeAt(double distance) const {
    if (direction_ == DIRECTION_HORIZONTAL) return {-distance, 0};
    return {0, minContainerOffset() + distance};
}

double ListView::scrolled() const {
    return along(placeAt(0)) - along(container_->position());
}

void ListView::put(double distance) {
    container_->setPosition(placeAt(bounceable_ ? distance : inRange(distance)));
    onScrolled();
}

void ListView::onScrolled() {
    if (auto moved = moved_) moved();
    if (!slider_ || hidden() == 0) return;
    double position = scrolled() / hidden();
    if (position < 0) position /= 3;
    if (position > 1) position = 1 + (position - 1) / 3;
    slider_->slide(position);
}

void ListView::scrollTo(double distance, bool animated) {
    move(inRange(distance), animated);
}

double ListView::getContentOffset() const {
    return direction_ == DIRECTION_VERTICAL ? container_->position().y : container_->position().x;
}

void ListView::setContentOffset(double offset, bool animated) {
    move(direction_ == DIRECTION_VERTICAL ? offset - minContainerOffset() : -offset, animated);
}

void ListView::relocateContainer(bool animated) {
    double target = inRange(scrolled());
    if (target == scrolled()) return rest();
    move(target, animated);
}

void ListView::move(double distance, bool animated) {
    if (animated) return glideTo(distance);
    stopMoving();
    put(distance);
    rest();
}

bool ListView::take(const Touch& touch) {
    if (touch.phase == TouchPhase::Began && cells_.empty()) return false;
    switch (touch.phase) {
    case TouchPhase::Began: press(touch); break;
    case TouchPhase::Moved: drag(touch); break;
    case TouchPhase::Ended: lift(touch); break;
    case TouchPhase::Cancelled: lose(touch); break;
    }
    return true;
}

void ListView::press(const Touch& touch) {
    if (slider_ && hidden() > 0) slider_->appear();
    dragging_ = false;
    touchPoint_ = touch.point;
    speed_ = 0;
    Vec2 point = container_->fromScreen(touch.point);
    for (size_t i = 0; i < cells_.size(); ++i) {
        Rect row = cells_[i]->boxInParent();
        bool beside = direction_ == DIRECTION_VERTICAL ? point.y >= row.y && point.y < row.y + row.height
                                                       : point.x >= row.x && point.x < row.x + row.width;
        if (beside) current_ = i;
    }
    Ref<Cell> row = cells_[current_];
    touched_ = row;
    row->take(touch);
}

Ref<Cell> ListView::touched() const {
    Cell* row = touched_.get();
    return row && row->running() ? row : nullptr;
}

void ListView::drag(const Touch& touch) {
    double step = along(touchPoint_) - along(touch.point);
    if (!dragging_) {
        Ref<Cell> row = touched();
        dragging_ = std::abs(step) * Screen::scale() / Screen::dotsPerInch() >= DragInches;
        if (row) row->take({dragging_ ? TouchPhase::Cancelled : touch.phase, touch.point, touch.finger});
        if (!dragging_) return;
        step = 0;
    }
    touchPoint_ = touch.point;
    if (!covers(touch.point)) return;
    // The rows stay under the finger in a list that is shown larger, too.
    step /= direction_ == DIRECTION_VERTICAL ? totalScale().y : totalScale().x;
    double target = scrolled() + step;
    if (target < 0 || target >= hidden()) step *= SCROLL_DAMP_FACTOR;
    speed_ = step;
    stopMoving();
    advance();
}

void ListView::advance() {
    put(scrolled() + speed_);
    showShades();
}

void ListView::lift(const Touch& touch) {
    if (dragging_) return glide();
    if (Ref<Cell> row = touched()) row->finish(touch);
    if (slider_) slider_->disappear();
}

void ListView::lose(const Touch& touch) {
    // What still moves comes to rest by itself.
    if (!gliding_ && !scrolling_) relocateContainer(true);
    if (dragging_) return;
    if (Ref<Cell> row = touched()) row->take(touch);
}

void ListView::stopMoving() {
    stopTimer(gliding_);
    stopTimer(scrolling_);
    gliding_ = scrolling_ = 0;
    container_->stopAllActions();
}

void ListView::glide() {
    stopMoving();
    if (slider_ && hidden() > 0) slider_->appear();
    gliding_ = everyStep([this] { glideStep(); });
}

void ListView::glideStep() {
    speed_ *= SCROLL_DEACCEL_RATE;
    advance();
    double overrun = bounceable_ ? OverrunShare * viewLength() : 0;
    bool over = scrolled() <= -overrun || scrolled() >= hidden() + overrun;
    if (std::abs(speed_) > SCROLL_DEACCEL_DIST && !over) return;
    stopMoving();
    relocateContainer(true);
}

bool ListView::onWheel(Vec2 notches) {
    if (hidden() == 0) return false;
    if (Touches::holds(this)) return true;
    if (!gliding_) speed_ = 0;
    double turned = notchesAlong(direction_ == DIRECTION_VERTICAL, notches);
    // No faster than to come to rest at an end.
    auto speedFor = [](double way) {
        return way > 0 ? way * (1 - SCROLL_DEACCEL_RATE) / SCROLL_DEACCEL_RATE + SCROLL_DEACCEL_DIST : 0;
    };
    speed_ = std::clamp(speed_ + turned * WheelSpeed, -speedFor(scrolled()), speedFor(hidden() - scrolled()));
    glide();
    return true;
}

void ListView::glideTo(double distance) {
    // It runs past its goal by a share of its way.
    double overshoot = SCROLL_ROLLBACK_FACTOR * (distance - scrolled());
    stopMoving();
    container_->run(sequence({moveTo(0.2, placeAt(distance + overshoot)), moveTo(0.1, placeAt(distance)),
                              call([this, distance] { move(distance, false); })}));
    scrolling_ = everyStep([this] { onScrolled(); });
}

void ListView::rest() {
    if (slider_ && !Touches::holds(this)) slider_->disappear();
    showShade(Start, false);
    showShade(End, false);
}

ListViewSlider* ListView::createSlider() {
    if (!parent()) return nullptr;
    auto* slider = parent()->add<ListViewSlider>(direction_ == DIRECTION_VERTICAL, viewLength());
    Rect box = boxInParent();
    if (direction_ == DIRECTION_VERTICAL)
        ::place(slider, {box.x + box.width + 2, box.y + box.height / 2}, Left);
    else
        ::place(slider, {box.x + box.width / 2, box.y - 2}, Top);
    slider->setBarPercent(viewLength() / contentLength());
    slider_ = slider;
    return slider;
}

void ListView::addShades(double depth) {
    double breadth = direction_ == DIRECTION_VERTICAL ? size().width : size().height;
    for (Edge edge : {Start, End}) {
        auto* shade = add<NinePatch>(commonImage("style_9.png"), Size{depth, breadth});
        // The picture is dark at its left.
        shade->setRotation((direction_ == DIRECTION_VERTICAL ? 90 : 0) + (edge == End ? 180 : 0));
        double middle = edge == Start ? depth / 2 : viewLength() - depth / 2;
        shade->setPosition(direction_ == DIRECTION_VERTICAL ? Vec2{breadth / 2, size().height - middle}
                                                            : Vec2{middle, breadth / 2});
        shade->setZ(9);
        shade->setOpacity(0);
        shades_[edge] = {shade, false};
    }
}

void ListView::showShades() {
    if (speed_ == 0) return;
    Edge behind = speed_ > 0 ? Start : End;
    bool more = behind == Start ? scrolled() > 0 : scrolled() < hidden();
    if (more) showShade(behind, true);
    showShade(behind == Start ? End : Start, false);
}

void ListView::showShade(Edge edge, bool show) {
    Shade& shade = shades_[edge];
    if (!shade.node || shade.shown == show) return;
    shade.shown = show;
    shade.node->stopAllActions();
    shade.node->run(show ? fadeTo(0.2, ShadeOpacity) : sequence({delay(0.1), fadeOut(0.2)}));
}
