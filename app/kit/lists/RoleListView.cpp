#include "kit/lists/RoleListView.h"

#include "engine/pictures/NinePatch.h"
#include "kit/Place.h"
#include "kit/icons/LordPortrait.h"

namespace {

constexpr int Portraits = 24;
constexpr double RowHeight = 120;

void drawPortrait(Node* card, size_t index) {
    place(card->add<LordPortrait>(static_cast<int64_t>(index) + 1), middleOf(card));
}

} // namespace

RoleListView::RoleListView(Rect place, size_t perRow, std::function<void(int portrait)> chosen)
    : GridList(place, perRow, RowHeight, drawPortrait) {
    setMark(make<NinePatch>(commonImage("chose_bg_2.png"), Size{120, 120}));
    whenTapped([chosen = std::move(chosen)](size_t index) { chosen(static_cast<int>(index) + 1); });
    fill(Portraits);
    addShades();
}
