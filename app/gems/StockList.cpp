#include "gems/StockList.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>
#include <functional>

namespace {

constexpr size_t PerRow = 3;
constexpr double RowHeight = 124;

} // namespace

StockList::StockList(Rect place, std::vector<Award> stacks, std::function<void(const Award&)> tapped)
    : CardList(place, PerRow, RowHeight,
               [this](Node* card, const Award& stack) {
                   auto* view = ::place(card->add<ItemView>(stack), middleOf(card));
                   view->setScale(0.94);
                   if (stack.id == changed_) view->pulseCount();
               })
    , stacks_(std::move(stacks)) {
    whenTapped(std::move(tapped));
    addShades();
    showLeft();
}

void StockList::add(int64_t id, double count) {
    auto stack =
        std::find_if(stacks_.begin(), stacks_.end(), [id](const Award& each) { return each.id == id; });
    if (stack == stacks_.end()) return;
    bool seen = stack->count > 0;
    stack->count += count;
    if (seen != (stack->count > 0)) return showLeft();
    changed_ = id;
    change(placeOf(id, &Award::id), *stack);
    changed_ = 0;
}

void StockList::showLeft() {
    std::vector<Award> left = stacks_;
    std::erase_if(left, [](const Award& stack) { return stack.count <= 0; });
    int64_t marked = chosen() ? chosen()->id : 0;
    refill(std::move(left));
    select(placeOf(marked, &Award::id));
}

StockList* addStock(Node* sheet, std::vector<Award> gems, std::function<void(const Award&)> tapped) {
    Size size = sheet->size();
    place(sheet->add<Label>(text("GemText", 65), FONTS_SIZE_MEDIUM, Hue::Ink),
          {size.width / 2, size.height - 46}, Center);
    Rect area = {28, 34, size.width - 56, size.height - 110};
    auto* bed = sheet->add<NinePatch>(commonImage("info_bg_76.png"), Size{area.width, area.height});
    place(bed, {area.x, area.y}, LowerLeft);
    return bed->add<StockList>(Rect{6, 8, area.width - 12, area.height - 16}, std::move(gems),
                               std::move(tapped));
}
