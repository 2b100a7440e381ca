#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <string>

class Cell;
class ScrollPage;
class Sprite;

/// Maps side by side, one a chapter, under the chapter's title. The player swipes them, or follows two arrows
/// at the edges. A map is drawn when it first comes into sight.
///
///     auto* maps = page->add<MapPager>(page->size(), Rect{0, 0, 1136, 500},
///                                      [this](Cell* map, size_t chapter) { drawTowns(map, chapter); });
///     maps->setTitles([](size_t chapter) { return titleOf(chapter); });
///     maps->setBarrier([](size_t chapter) { return chapter < reached() ? "" : text("ChoseLevelText", 5); });
///     maps->fill(12, reached());
class MapPager : public Node {
public:
    using Draw = std::function<void(Cell* map, size_t index)>;
    /// The rectangle is that of the maps within the whole.
    MapPager(Size size, Rect maps, Draw draw);

    /// The file of each title.
    void setTitles(std::function<std::string(size_t index)> titles) { titles_ = std::move(titles); }
    /// Why the player can't go on from a map; empty where the way is free.
    void setBarrier(std::function<std::string(size_t index)> barrier) { barrier_ = std::move(barrier); }

    /// Told of each map that comes into sight.
    void whenShown(std::function<void(size_t index)> shown) { shown_ = std::move(shown); }

    /// So many maps anew, one of them in sight.
    void fill(size_t count, size_t shown);
    /// Goes there, whatever stands in the way.
    void show(size_t index, bool animated = false);
    size_t shown() const;
    Cell* map(size_t index) const;

protected:
    void dropCallbacks() override;

private:
    void addArrow(int direction, Rect maps);
    void turn(int direction);
    bool pull(double position);
    void showTitle(size_t index);

    ScrollPage* pages_;
    Draw draw_;
    std::function<std::string(size_t)> titles_;
    std::function<std::string(size_t)> barrier_;
    std::function<void(size_t)> shown_;
    Sprite* title_ = nullptr;
    size_t titled_ = 0;
};
