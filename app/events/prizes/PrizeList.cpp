#include "events/prizes/PrizeList.h"

#include "events/prizes/AwardDetailDlg.h"
#include "events/prizes/PrizeCard.h"
#include "events/prizes/PrizeRow.h"
#include "tables/Texts.h"

namespace {

double pitchOf(ListView::Direction direction) {
    return direction == ListView::Vertical ? PrizeRow::Height : PrizeCard::Width;
}

} // namespace

PrizeList::PrizeList(Rect place, Direction direction)
    : CardList(
          place, 1, pitchOf(direction),
          [this](Node* card, const ServerActivityPrize& prize) { draw(card, prize); }, direction) {
    addShades();
    setEmptyText(text("HomeText", 45));
    if (direction == Horizontal)
        whenTapped([](const ServerActivityPrize& prize) { make<AwardDetailDlg>(prize.awards)->open(); });
}

void PrizeList::show(const ServerActivity& event) {
    bool first = !claims_;
    claims_ = true;
    event_ = event;
    refill(event.getPrizes());
    if (first) GridList::show(static_cast<size_t>(ServerActivityBO::getFirstCanGetAward(event.activityId)));
}

void PrizeList::showPlan(const ServerActivity& event, int plan) {
    event_ = event;
    event_.fundType = plan;
    fill(event_.getPrizes());
}

void PrizeList::draw(Node* card, const ServerActivityPrize& prize) {
    if (direction() == Horizontal) return PrizeCard::draw(card, event_, prize);
    PrizeRow::draw(card, event_, prize, claims_);
}
