#include "kit/lists/RoleListView.h"

#include "engine/pictures/NinePatch.h"
#include "kit/Place.h"
#include "kit/icons/LordPortrait.h"

namespace {

constexpr int Portraits = 24;
constexpr double RowHeight = 120;

void drawPortrait(Node* card, int portrait) {
    place(card->add<LordPortrait>(portrait), middleOf(card));
}

} // namespace

RoleListView::RoleListView(Rect place, size_t perRow, std::function<void(int portrait)> chosen)
    : CardList(place, perRow, RowHeight, drawPortrait) {
    setMark(make<NinePatch>(commonImage("chose_bg_2.png"), Size{120, 120}));
    whenTapped(std::move(chosen));
    fill(numbers(1, Portraits));
    addShades();
}
