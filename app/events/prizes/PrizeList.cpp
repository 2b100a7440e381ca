#include "events/prizes/PrizeList.h"

#include "engine/pictures/Sprite.h"
#include "events/prizes/AwardDetailDlg.h"
#include "events/prizes/EventWords.h"
#include "events/prizes/PrizeCard.h"
#include "events/prizes/PrizeRow.h"
#include "kit/Place.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

double pitchOf(ListView::Direction direction) {
    return direction == ListView::DIRECTION_VERTICAL ? PrizeRow::Height : PrizeCard::Width;
}

} // namespace

PrizeList::PrizeList(Rect place, Direction direction)
    : CardList(
          place, 1, pitchOf(direction),
          [this](Node* card, const ServerActivityPrize& prize) { draw(card, prize); }, direction) {
    addShades();
    setEmptyText(text("HomeText", 45));
    if (direction == DIRECTION_HORIZONTAL)
        whenTapped([](const ServerActivityPrize& prize) { make<AwardDetailDlg>(prize.awards)->open(); });
}

void PrizeList::show(const ServerActivity& event) {
    bool first = !claims_;
    claims_ = true;
    event_ = event;
    refill(event.getPrizes());
    if (first && EventWords::of(event.activityId).opensAtClaim)
        GridList::show(static_cast<size_t>(ServerActivityBO::getFirstCanGetAward(event.activityId)));
}

void PrizeList::showPlan(const ServerActivity& event, int plan) {
    event_ = event;
    event_.fundType = plan;
    fill(event_.getPrizes());
}

void PrizeList::draw(Node* card, const ServerActivityPrize& prize) {
    if (direction() == DIRECTION_HORIZONTAL) {
        PrizeCard::draw(card, event_, prize);
        bool follows = EventWords::of(event_.activityId).inTurn && prize.key != things().front().key;
        if (follows)
            place(card->add<Sprite>(commonImage("arrow_4.png")), {0, card->size().height / 2})->setScale(0.5);
        return;
    }
    PrizeRow::draw(card, event_, prize, claims_);
}
