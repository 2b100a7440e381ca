#include "events/prizes/PrizeList.h"

#include "engine/pictures/Sprite.h"
#include "events/prizes/AwardDetailDlg.h"
#include "events/prizes/EventWords.h"
#include "events/prizes/PrizeCard.h"
#include "events/prizes/PrizeRow.h"
#include "kit/Place.h"

namespace {

bool onCards(int64_t activityId) {
    return EventWords::of(activityId).onCards();
}

} // namespace

PrizeList::PrizeList(Rect place, int64_t activityId)
    : CardList(
          place, 1, onCards(activityId) ? PrizeCard::Width : PrizeRow::Height,
          [this](Node* card, const ServerActivityPrize& prize) { draw(card, prize); },
          onCards(activityId) ? DIRECTION_HORIZONTAL : DIRECTION_VERTICAL) {
    addShades();
    if (EventWords::of(activityId).tellsOfGifts)
        whenTapped([](const ServerActivityPrize& prize) { make<AwardDetailDlg>(prize.awards)->open(); });
}

void PrizeList::draw(Node* card, const ServerActivityPrize& prize) {
    auto claim = [id = event_.activityId, key = prize.key] {
        ServerActivityBO::asynReceiveActivity(id, key, {});
    };
    if (!onCards(event_.activityId)) return PrizeRow::draw(card, event_, prize, claim);
    PrizeCard::draw(card, event_, prize, claim);
    if (EventWords::of(event_.activityId).inTurn && prize.key != things().front().key)
        place(card->add<Sprite>(commonImage("arrow_4.png")), {0, card->size().height / 2})->setScale(0.5);
}

void PrizeList::show(const ServerActivity& event) {
    bool opens = things().empty();
    event_ = event;
    refill(event_.getPrizes());
    if (opens && EventWords::of(event_.activityId).opensAtClaim)
        GridList::show(static_cast<size_t>(ServerActivityBO::getFirstCanGetAward(event_.activityId)));
}
