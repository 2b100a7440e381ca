/*
 * Spreads rewards evenly over the width of an area, or lays them in a scrolling grid once there
 * are more than perRow, each drawn as an ItemView with a tip.
 */
#include "kit/icons/AwardRow.h"

#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/GridList.h"

namespace {

constexpr double RowHeight = 100;

void addAward(Node* place, const Award& award, Vec2 middle, double scale) {
    auto* view = ::place(place->add<ItemView>(award), middle);
    view->setScale(scale);
    view->showTip();
}

} // namespace

void addAwards(Node* area, const std::vector<Award>& awards, size_t perRow, double scale) {
    Size size = area->size();
    if (awards.size() <= perRow) {
        double width = size.width / static_cast<double>(awards.size());
        for (size_t i = 0; i < awards.size(); ++i)
            addAward(area, awards[i], {width * (static_cast<double>(i) + 0.5), size.height / 2}, scale);
        return;
    }
    // The card builder keeps its own copy of the awards, so the caller's vector may go once this
    // returns.
    auto* list = area->add<GridList>(
        Rect{6, 4, size.width - 12, size.height - 8}, perRow, RowHeight,
        [awards, scale](Node* card, size_t i) { addAward(card, awards[i], middleOf(card), scale); });
    list->fill(awards.size());
    list->addShades();
}
