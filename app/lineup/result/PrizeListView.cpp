#include "lineup/result/PrizeListView.h"

#include "engine/world/Action.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"

namespace {

constexpr double Item = 58; // the least room for one

double cellWidth(double width, size_t visible, size_t count) {
    auto seen = static_cast<double>(visible);
    // A part of the next one at the edge invites to pull.
    return count <= visible ? width / seen : Item + (width - (seen + 0.5) * Item) / 4;
}

void drawHidden(Node* card, const Award& prize) {
    auto* view = place(card->add<ItemView>(prize), middleOf(card));
    view->setScale((card->size().height - 10) / view->size().height);
    view->extendItemViewToShowTipInfo();
    view->setVisible(false);
}

} // namespace

PrizeListView::PrizeListView(Rect place, size_t visible, std::vector<Award> prizes)
    : CardList(place, 1, cellWidth(place.width, visible, prizes.size()), drawHidden, DIRECTION_HORIZONTAL) {
    setBounceable(false);
    setTouchEnabled(false);
    fill(std::move(prizes));
}

void PrizeListView::startShow(std::function<void()> shown) {
    shown_ = std::move(shown);
    showNext(0);
}

void PrizeListView::showNext(size_t index) {
    if (index >= things().size()) {
        setTouchEnabled(true);
        if (shown_) std::exchange(shown_, {})();
        return;
    }
    Node* view = card(index)->children().front().get();
    double scale = view->scale();
    view->setScale(0.4);
    view->setVisible(true);
    view->run(sequence(
        {scaleTo(0.13, 1.05 * scale), scaleTo(0.1, scale), call([this, index] { showNext(index + 1); })}));
}
