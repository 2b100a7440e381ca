#include "kit/lists/RoleListView.h"

#include "engine/NinePatch.h"
#include "engine/Sprite.h"
#include "gamedata/LordDM.h"
#include "kit/Place.h"

namespace {

constexpr int Portraits = 24;
constexpr double RowHeight = 120;

void drawPortrait(Node* card, size_t index) {
    place(card->add<Sprite>(commonImage("info_bg_42.png")), middleOf(card));
    auto* head = card->add<Sprite>(LordDM::headPicture(static_cast<int64_t>(index) + 1));
    place(head, middleOf(card))->setScale(0.7);
}

} // namespace

RoleListView::RoleListView(Rect place, size_t perRow, std::function<void(int portrait)> chosen)
    : GridList(place, perRow, RowHeight, drawPortrait) {
    setMark(make<NinePatch>(commonImage("chose_bg_2.png"), Size{120, 120}));
    whenTapped([chosen = std::move(chosen)](size_t index) { chosen(static_cast<int>(index) + 1); });
    fill(Portraits);
    addShades();
}
