#pragma once

#include "engine/world/Node.h"
#include "engine/world/Wheel.h"

#include <functional>
#include <optional>
#include <utility>
#include <vector>

class Cell;
class PageSlider;

/// Pages side by side, or one beneath the other, of which one is seen at a time; a swipe leads to the next. A
/// fifth of a page is enough to turn it.
///
///     auto* pages = panel->add<ScrollPage>(Rect{90, 40, 820, 440});
///     for (const Chapter& chapter : chapters) pages->addCell(make<ChapterPage>(chapter));
///     pages->whenShown([this](size_t page) { showTitle(page); });
class ScrollPage : public Node, public Wheeled {
public:
    enum Direction { DIRECTION_HORIZONTAL, DIRECTION_VERTICAL };
    /// Stands in its parent where the rectangle says. All pages are as large as it is. `pageMargin` is how far
    /// a drag must go beyond a page's start to turn it, instead of a fifth of a page.
    explicit ScrollPage(Rect place, Direction direction = DIRECTION_HORIZONTAL,
                        std::optional<double> pageMargin = {});
    /// The part of the view that a page takes up, when others show beside it, and what of them is drawn.
    void setTouchRect(Rect rect) { touchRect_ = rect; }
    void setClippingRect(Rect rect) { setClip(rect); }

    /// A page for each thing, drawn when it first comes into sight from the pages' own copy of the things.
    /// `scrollToCell` shows the first of them.
    ///
    ///     pages->fill(mines, [](Cell* page, const Mine& mine) { page->add<MinePage>(mine); });
    template<class T, class Draw>
    void fill(std::vector<T> things, Draw draw) {
        size_t count = things.size();
        fill(count, [things = std::move(things), draw = std::move(draw)](Cell* page, size_t index) {
            draw(page, things[index]);
        });
    }

    void addCell(Ref<Cell> page);
    void insertCellAtIndex(Ref<Cell> page, size_t index);
    void removeCellAtIndex(size_t index);
    void removeAllCell();
    size_t getTotalCellNum() const { return cells_.size(); }
    Cell* getCellByIndex(size_t index) const;

    /// Counts from 0.
    size_t getCurrentIndex() const { return current_; }
    Cell* getCurrentCell() const { return getCellByIndex(current_); }
    /// Shows a page, the last one for an index beyond it.
    void scrollToCell(size_t index, bool animated = false);
    /// Told each time a page is gone to, by swipe or by call, also when it is the same again.
    void whenShown(std::function<void(size_t index)> shown) { shown_ = std::move(shown); }

    /// Dots that tell which page is seen, for as many as there are now. They belong beside the pages.
    PageSlider* createSlider(Node* parent, Vec2 at);

    /// Asked while the finger pulls, with the page that would stand at the left edge and its hidden share, as
    /// 1.25. False holds the pages where they are.
    void setGate(std::function<bool(double position)> gate) { gate_ = std::move(gate); }

    /// A page for each notch.
    bool onWheel(Vec2 notches) override;

private:
    using DrawPage = std::function<void(Cell* page, size_t index)>;
    void fill(size_t count, DrawPage draw);
    bool take(const Touch& touch);
    void drag(const Touch& touch);
    void snap();
    /// The pressed page hears no more of the touch.
    void takeFromPage(Vec2 point);
    void draw(size_t index);
    void layOut();
    void put(double way);
    double inRange(double way) const;
    double startOf(size_t index) const;
    /// A page's length in the direction of the strip, and how far a point lies along it, growing to its end.
    double lengthOf(Size page) const { return direction_ == DIRECTION_HORIZONTAL ? page.width : page.height; }
    double along(Vec2 point) const { return direction_ == DIRECTION_HORIZONTAL ? -point.x : point.y; }
    Vec2 placeAt(double way) const { return direction_ == DIRECTION_HORIZONTAL ? Vec2{-way, 0} : Vec2{0, way}; }

    Direction direction_;
    std::optional<double> pageMargin_;
    Rect touchRect_;
    Handle<PageSlider> slider_;
    Node* container_;
    std::vector<Ref<Cell>> cells_;
    size_t current_ = 0;
    std::function<void(size_t)> shown_;
    std::function<bool(double)> gate_;
    DrawPage draw_;
    std::vector<bool> drawn_;

    /// The page that was pressed, while it hears of the touch.
    Handle<Cell> touched_;
    bool dragging_ = false;
    Vec2 pressPoint_;
    /// How far the strip has moved towards its end, as if it followed the finger beyond its ends and turned its
    /// pages at once.
    double way_ = 0;
    double pressWay_ = 0;
    /// What is seen is so much further on, from a page that was still turning when the finger came.
    double lag_ = 0;
};
