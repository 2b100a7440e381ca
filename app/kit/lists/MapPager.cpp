#include "kit/lists/MapPager.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/buttons/PageArrow.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ScrollPage.h"

#include <cmath>

namespace {

constexpr double ArrowsFromMiddle = 438;
constexpr double TitleSeconds = 0.15;
/// Above the maps, whose corners may be full of towns.
constexpr Vec2 TitleFromCorner = {200, 31};
constexpr double TitleScale = 0.8;

} // namespace

MapPager::MapPager(Size size, Rect maps, Draw draw)
    : draw_(std::move(draw)) {
    setSize(size);
    pages_ = add<ScrollPage>(maps);
    pages_->whenShown([this](size_t index) {
        showTitle(index);
        if (auto shown = shown_) shown(index);
    });
    pages_->setGate([this](double position) { return pull(position); });
    addArrow(-1, maps);
    addArrow(1, maps);
}

void MapPager::dropCallbacks() {
    draw_ = {};
    titles_ = barrier_ = {};
    shown_ = {};
    Node::dropCallbacks();
}

void MapPager::addArrow(int direction, Rect maps) {
    Vec2 at = {size().width / 2 + direction * ArrowsFromMiddle, maps.y + maps.height / 2};
    addPageArrow(this, at, direction, [this, direction] { turn(direction); });
}

void MapPager::turn(int direction) {
    size_t index = shown();
    if (direction < 0) {
        if (index > 0) show(index - 1, true);
        return;
    }
    if (std::string reason = barrier_ ? barrier_(index) : ""; !reason.empty()) {
        Toast::unshow();
        return Toast::show(reason);
    }
    show(index + 1, true);
}

bool MapPager::pull(double position) {
    bool back = position < static_cast<double>(shown());
    std::string reason = back || !barrier_ ? "" : barrier_(static_cast<size_t>(position));
    if (reason.empty()) return true;
    if (!Toast::isShow()) Toast::show(reason);
    return false;
}

void MapPager::fill(size_t count, size_t shown) {
    pages_->fill(count, draw_);
    show(shown);
}

void MapPager::show(size_t index, bool animated) {
    pages_->scrollToCell(index, animated);
}

size_t MapPager::shown() const {
    return pages_->getCurrentIndex();
}

Cell* MapPager::map(size_t index) const {
    return pages_->getCellByIndex(index);
}

void MapPager::showTitle(size_t index) {
    if (!titles_ || (title_ && titled_ == index)) return;
    titled_ = index;
    auto next = make<Sprite>(titles_(index));
    bool first = !title_;
    if (title_) title_->run(sequence({fadeOut(TitleSeconds), removeSelf()}));
    title_ = next.get();
    place(title_, Vec2{pages_->position().x, size().height} + TitleFromCorner)->setScale(TitleScale);
    if (!first) {
        title_->setOpacity(0);
        title_->run(sequence({delay(TitleSeconds), fadeIn(TitleSeconds)}));
    }
    addChild(next);
}
