#pragma once

#include "heroes/RosterOrder.h"
#include "kit/lists/ListView.h"

#include <functional>

/// The heroes of one page of the roster, two a row; those still to be won stand below a line.
class AllHeroListView : public ListView {
public:
    using Tapped = std::function<void(int64_t heroId)>;
    AllHeroListView(Rect place, Tapped tapped);

    /// The same as before stays as it is: the cards follow their heroes.
    void fill(const RosterOrder& order);
    /// Those above the line, as they stand.
    const std::vector<int64_t>& upper() const { return order_.upper; }

private:
    void addRows(const std::vector<int64_t>& heroes);
    void addLine();
    void addCard(Node* row, int64_t heroId, int side);

    Tapped tapped_;
    RosterOrder order_;
};
