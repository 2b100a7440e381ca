#pragma once

#include "kit/lists/ListView.h"

#include <optional>

/// Titles under which more can be unfolded. One at a time is open; where it was is folded in first.
class FoldingList : public ListView {
public:
    explicit FoldingList(Rect place);

protected:
    void addTitle(Ref<Cell> title);
    /// Opens a title, counted from 0, or closes the one that is open.
    void choose(size_t title);

    virtual std::vector<Ref<Cell>> createRows(size_t title) = 0;
    /// Lets a title say whether it is open.
    virtual void showOpen(size_t title, bool open) = 0;

private:
    void stretchOut(size_t title);
    void drawBack(std::function<void()> done);
    void removeRows();

    std::vector<Cell*> titles_;
    std::optional<size_t> open_;
    /// How many rows stand under the open title, and their height together.
    size_t rows_ = 0;
    double room_ = 0;
};
