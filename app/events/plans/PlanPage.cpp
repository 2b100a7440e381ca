#include "events/plans/PlanPage.h"

#include "engine/pictures/Label.h"
#include "events/EventClock.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "shell/Global.h"
#include "tables/Texts.h"

PlanPage::PlanPage(int64_t activityId)
    : EventPage(activityId)
    , content_(add<Node>()) {}

void PlanPage::show() {
    bool bought = event().status != ServerActivity::NotBought;
    if (bought && prizes_) return prizes_->refill(event().getPrizes());
    content_->removeAllChildren();
    prizes_ = nullptr;
    // What was bought pays on.
    clock_->setVisible(!bought);
    if (bought) return showOwnFundView();
    sale_.goodsChanged();
    showNoFundView();
}

void PlanPage::buy(const std::string& question, int plan) {
    auto pay = [id = event().activityId, plan] { ServerActivityBO::asynBuyPlan(id, plan, {}); };
    sale_.open(make<ConfirmDialog>(question, pay));
}

void PlanPage::addPrizes(Rect place, double rowHeight, void (*draw)(Node* card, const Prize& prize)) {
    prizes_ = content_->add<CardList<Prize>>(place, 1, rowHeight, [this, draw](Node* card, const Prize& prize) {
        draw(card, prize);
        addState(card, prize);
    });
    prizes_->createSlider();
    prizes_->addShades();
    prizes_->fill(event().getPrizes());
}

void PlanPage::addState(Node* card, const Prize& prize) {
    using enum ServerActivityBO::PrizeState;
    constexpr double FromRight = 90;
    Vec2 at = {card->size().width - FromRight, card->size().height / 2};
    auto state = ServerActivityBO::getPrizeState(event(), prize);
    if (state == CanReceive) {
        auto claim = [id = event().activityId, key = prize.key] {
            ServerActivityBO::asynReceiveActivity(id, key, {});
        };
        place(card->add<MenuButton>("btn_2", claim, text("FundText", 16)), at)->setScale(0.9);
        return;
    }
    bool taken = state == Received;
    const std::string& words = text("FundText", taken ? 17 : 18);
    place(card->add<Label>(words, FONTS_SIZE_MEDIUM, taken ? Hue::Good : Hue::Bad), at, Center);
}
