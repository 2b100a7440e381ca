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
///                                      [this](Cell* map, int chapter) { drawTowns(map, chapter); });
///     maps->setTitles([](int chapter) { return titleOf(chapter); });
///     maps->setBarrier([](int chapter) -> MapPager::Barrier {
///         return {chapter < reached() ? "" : text("ChoseLevelText", 5)};
///     });
///     maps->fill(1, 12, reached());
class MapPager : public Node {
public:
    using Draw = std::function<void(Cell* map, int chapter)>;
    /// The rectangle is that of the maps within the whole.
    MapPager(Size size, Rect maps, Draw draw);

    /// The file of each title.
    void setTitles(std::function<std::string(int chapter)> titles) { titles_ = std::move(titles); }
    /// Why the player can't go on from a map.
    struct Barrier {
        std::string reason = {}; ///< empty where the way is free
        bool insists = false;    ///< takes the place of what is said already, at each movement of the finger
    };
    void setBarrier(std::function<Barrier(int chapter)> barrier) { barrier_ = std::move(barrier); }

    /// Told of each map that comes into sight.
    void whenShown(std::function<void(int chapter)> shown) { shown_ = std::move(shown); }

    /// The maps of these chapters anew, one of them in sight.
    void fill(int first, int last, int shown);
    /// Goes there, whatever stands in the way.
    void show(int chapter, bool animated = false);
    int shownChapter() const;
    Cell* map(int chapter) const;

private:
    void addArrow(int direction, Rect maps);
    Barrier getBarrier(int chapter) const;
    void turn(int direction);
    bool pull(double position);
    void showTitle(int chapter);

    ScrollPage* pages_;
    Draw draw_;
    std::function<std::string(int)> titles_;
    std::function<Barrier(int)> barrier_;
    std::function<void(int)> shown_;
    int first_ = 1;
    Sprite* title_ = nullptr;
    int titled_ = 0;
};
