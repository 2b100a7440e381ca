#include "events/prizes/PrizeList.h"

#include "engine/pictures/Sprite.h"
#include "events/prizes/AwardDetailDlg.h"
#include "events/prizes/EventWords.h"
#include "events/prizes/PrizeCard.h"
#include "events/prizes/PrizeRow.h"
#include "kit/Place.h"

namespace {

bool onCards(const ServerActivity& event) {
    return EventWords::of(event.activityId).onCards();
}

} // namespace

PrizeList::PrizeList(Rect place, const ServerActivity& event)
    : CardList(
          place, 1, onCards(event) ? PrizeCard::Width : PrizeRow::Height,
          [this](Node* card, const ServerActivityPrize& prize) { draw(card, prize); },
          onCards(event) ? DIRECTION_HORIZONTAL : DIRECTION_VERTICAL)
    , event_(event) {
    const EventWords& words = EventWords::of(event.activityId);
    addShades();
    if (words.tellsOfGifts)
        whenTapped([](const ServerActivityPrize& prize) { make<AwardDetailDlg>(prize.awards)->open(); });
    fill(event.getPrizes());
    if (words.opensAtClaim)
        GridList::show(static_cast<size_t>(ServerActivityBO::getFirstCanGetAward(event.activityId)));
}

void PrizeList::draw(Node* card, const ServerActivityPrize& prize) {
    auto claimIt = [this, key = prize.key] { claim(key); };
    if (!onCards(event_)) return PrizeRow::draw(card, event_, prize, claimIt);
    PrizeCard::draw(card, event_, prize, claimIt);
    if (EventWords::of(event_.activityId).inTurn && prize.key != things().front().key)
        place(card->add<Sprite>(commonImage("arrow_4.png")), {0, card->size().height / 2})->setScale(0.5);
}

void PrizeList::follow(const ServerActivity& event) {
    event_ = event;
    refill(event_.getPrizes());
}

void PrizeList::claim(int64_t key) {
    auto claimed = [this] {
        if (const ServerActivity* event = ServerActivityBO::getActivityById(event_.activityId)) follow(*event);
    };
    ServerActivityBO::asynReceiveActivity(event_.activityId, key, {this, claimed});
}
