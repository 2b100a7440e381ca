/*
 * Shows rewards in two forms: framed ItemViews, spread over an area or scrolling in a CardList,
 * and a line of small icons with counts for use within text.
 */
#include "kit/icons/Awards.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "kit/text/NumberHelper.h"
#include "shell/Global.h"

#include <algorithm>

namespace {

constexpr double RowHeight = 100;
constexpr double IconHeight = 34; // in a line of text

void addAward(Node* place, const Award& award, Vec2 middle, double scale) {
    auto* view = ::place(place->add<ItemView>(award), middle);
    view->setScale(scale);
    view->extendItemViewToShowTipInfo();
}

} // namespace

void addAwards(Node* area, const std::vector<Award>& awards, size_t perRow, double scale) {
    Size size = area->size();
    if (awards.size() <= perRow) {
        // Each reward stands in the middle of its share: three in 600 units stand at 100, 300 and
        // 500.
        double width = size.width / static_cast<double>(awards.size());
        for (size_t i = 0; i < awards.size(); ++i)
            addAward(area, awards[i], {width * (static_cast<double>(i) + 0.5), size.height / 2}, scale);
        return;
    }
    auto* list = area->add<CardList<Award>>(
        Rect{6, 4, size.width - 12, size.height - 8}, perRow, RowHeight,
        [scale](Node* card, const Award& award) { addAward(card, award, middleOf(card), scale); });
    list->fill(awards);
    list->addShades();
}

Ref<Node> createAwardLine(const std::vector<Award>& awards, Color color) {
    auto line = make<Node>();
    line->setAnchor(Left);
    double end = 0, middle = IconHeight / 2;
    for (const Award& award : awards) {
        Ref<Sprite> icon = createItemSprite(award.kind, award.id);
        line->addChild(icon);
        // Shrinks only: an icon 68 high is halved, one 20 high keeps its size, and a height of 0
        // divides nothing by zero.
        double scale = IconHeight / std::max(icon->size().height, IconHeight);
        icon->setScale(scale);
        place(icon.get(), {end, middle}, Left);
        end += icon->size().width * scale + 6;
        auto* count = line->add<Label>(NumberHelper::whole(award.count), FONTS_SIZE_SMALL, color);
        place(count, {end, middle}, Left);
        end += count->size().width + 20;
    }
    // Takes off the gap after the last count. Without awards that would give -20, so the width
    // stops at 0.
    line->setSize({std::max(end - 20, 0.0), IconHeight});
    return line;
}
