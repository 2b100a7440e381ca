#include "kit/lists/TabList.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "shell/Global.h"

#include <utility>

namespace {

constexpr double Beside = 150, Beneath = 74, BeneathDense = 65;
constexpr Color Chosen = {85, 36, 29};
constexpr Color Other = {177, 171, 155};

/// Tabs of a column stand closer when that shows them all.
double pitchOf(Rect place, size_t count, ListView::Direction direction) {
    if (direction == ListView::DIRECTION_HORIZONTAL) return Beside;
    return static_cast<double>(count) * Beneath > place.height ? BeneathDense : Beneath;
}

} // namespace

TabList::TabList(Rect place, std::vector<std::string> names, Direction direction)
    : GridList(
          place, 1, pitchOf(place, names.size(), direction),
          [this](Node* card, size_t index) { draw(card, index); }, direction)
    , names_(std::move(names))
    , dots_(names_.size()) {
    fill(names_.size());
}

void TabList::choose(size_t index) {
    size_t before = std::exchange(chosen_, index);
    redraw(before);
    redraw(index);
}

void TabList::setDot(size_t index, bool shown) {
    dots_[index] = shown;
    redraw(index);
}

void TabList::draw(Node* card, size_t index) {
    bool chosen = index == chosen_;
    auto* tab = place(card->add<Sprite>(commonImage(chosen ? "btn_14_selected.png" : "btn_14_normal.png")),
                      middleOf(card));
    auto* name = tab->add<Label>(names_[index], FONTS_SIZE_SMALL, chosen ? Chosen : Other);
    place(name, middleOf(tab), Center);
    setRedDot(tab, dots_[index]);
}
