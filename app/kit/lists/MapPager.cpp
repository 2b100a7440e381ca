#include "kit/lists/MapPager.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"
#include "kit/buttons/PageArrow.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/CardList.h"
#include "kit/lists/Cell.h"
#include "kit/lists/ScrollPage.h"

#include <algorithm>
#include <utility>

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
    pages_->whenShown([this](size_t) {
        showTitle(shownChapter());
        if (auto told = shown_) told(shownChapter());
    });
    pages_->setGate([this](double position) { return pull(position); });
    addArrow(-1, maps);
    addArrow(1, maps);
}

MapPager::Barrier MapPager::getBarrier(int chapter) const {
    return barrier_ ? barrier_(chapter) : Barrier();
}

void MapPager::addArrow(int direction, Rect maps) {
    Vec2 at = {size().width / 2 + direction * ArrowsFromMiddle, maps.y + maps.height / 2};
    addPageArrow(this, at, direction, [this, direction] { turn(direction); });
}

void MapPager::turn(int direction) {
    int chapter = shownChapter();
    if (direction < 0) {
        if (chapter > first_) show(chapter - 1, true);
        return;
    }
    if (Barrier barrier = getBarrier(chapter); !barrier.reason.empty()) {
        Toast::unshow();
        return Toast::show(barrier.reason);
    }
    show(chapter + 1, true);
}

bool MapPager::pull(double position) {
    bool back = position + first_ < shownChapter();
    Barrier barrier = back ? Barrier() : getBarrier(first_ + static_cast<int>(position));
    if (barrier.reason.empty()) return true;
    if (barrier.insists) Toast::unshow();
    if (!Toast::isShow()) Toast::show(barrier.reason);
    return false;
}

void MapPager::fill(int first, int last, int shown) {
    first_ = first;
    pages_->fill(numbers(first, last), draw_);
    show(shown);
}

void MapPager::show(int chapter, bool animated) {
    pages_->scrollToCell(static_cast<size_t>(std::max(chapter - first_, 0)), animated);
}

int MapPager::shownChapter() const {
    return first_ + static_cast<int>(pages_->getCurrentIndex());
}

Cell* MapPager::map(int chapter) const {
    return pages_->getCellByIndex(static_cast<size_t>(chapter - first_));
}

void MapPager::showTitle(int chapter) {
    if (!titles_ || (title_ && titled_ == chapter)) return;
    titled_ = chapter;
    auto next = make<Sprite>(titles_(chapter));
    bool first = !title_;
    if (title_) title_->run(sequence({fadeOut(TitleSeconds), removeSelf()}));
    title_ = next.get();
    place(title_, Vec2{pages_->position().x, size().height} + TitleFromCorner)->setScale(TitleScale);
    if (!first) {
        title_->setVisible(false);
        title_->run(sequence({delay(TitleSeconds), ::show()}));
    }
    addChild(next);
}
