#pragma once

#include "kit/lists/ListView.h"

#include <optional>

/// Titles under which more can be unfolded. One at a time is open; where it was is folded in first.
class FoldingList : public ListView {
public:
    /// How many seconds the movements take that are not the same in all such lists.
    struct Pace {
        double toTop;  ///< a title that opens goes to the upper edge first
        double vanish; ///< rows that are folded in
        double close;  ///< the titles beneath them
    };
    FoldingList(Rect place, const Pace& pace);

protected:
    void addTitle(Ref<Cell> title);
    /// Opens a title, counted from 0, or closes the one that is open. Says whether it opens.
    bool choose(size_t title);

    virtual std::vector<Ref<Cell>> createRows(size_t title) = 0;

private:
    void stretchOut(size_t title);
    void insertRows(size_t title);
    void drawBack(std::function<void()> done);
    /// On the screen the titles beneath them have risen by that: not at all when the rows lay above the view.
    void removeRows(double rise);
    void backToEnd();
    /// The content's offset that puts a title at the upper edge.
    double offsetAtTop(size_t title) const;

    Pace pace_;
    std::vector<Cell*> titles_;
    std::optional<size_t> open_;
    /// How many rows stand under the open title, and their height together.
    size_t rows_ = 0;
    double room_ = 0;
};
