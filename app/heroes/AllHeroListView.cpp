#include "heroes/AllHeroListView.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "heroes/RosterCard.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/lists/Cell.h"

namespace {

constexpr double RowHeight = RosterCard::Extent.height + 6;
constexpr double LineHeight = 44;
/// One row after another.
constexpr double RowWait = 0.1;

} // namespace

AllHeroListView::AllHeroListView(Rect place, Tapped tapped)
    : ListView(place)
    , tapped_(std::move(tapped)) {
    addShades();
}

void AllHeroListView::fill(const RosterOrder& order) {
    if (order == order_) return;
    order_ = order;
    removeAllCell();
    addRows(order.upper);
    if (order.lower.empty()) return;
    addLine();
    addRows(order.lower);
}

void AllHeroListView::addRows(const std::vector<int64_t>& heroes) {
    for (size_t i = 0; i < heroes.size(); i += 2) {
        auto cell = make<Cell>(Size{size().width, RowHeight});
        addCell(cell);
        auto draw = [this, row = cell.get(), heroes, i] {
            addCard(row, heroes[i], -1);
            if (i + 1 < heroes.size()) addCard(row, heroes[i + 1], 1);
        };
        i == 0 ? draw() : void(cell->after(RowWait * static_cast<double>(i / 2), draw));
    }
}

void AllHeroListView::addLine() {
    auto cell = make<Cell>(Size{size().width, LineHeight});
    place(cell->add<Sprite>(commonImage("style_14.png")), middleOf(cell.get()))->setScale(1.2, 1);
    place(cell->add<Sprite>(commonImage("label_unrecruit_hero.png")), middleOf(cell.get()));
    addCell(cell);
}

void AllHeroListView::addCard(Node* row, int64_t heroId, int side) {
    auto* button = row->add<ScaleButton>(make<RosterCard>(heroId), [this, heroId] {
        if (auto tapped = tapped_) tapped(heroId);
    });
    place(button, middleOf(row) + Vec2{side * (RosterCard::Extent.width / 2 + 5), 0});
}
