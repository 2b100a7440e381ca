#include "events/plans/PlanPage.h"

#include "events/prizes/PrizeList.h"

PlanPage::PlanPage(int64_t activityId)
    : EventPage(activityId)
    , content_(add<Node>()) {}

void PlanPage::show() {
    sale_.goodsChanged();
    bool bought = event().status != ServerActivity::NotBought;
    if (!bought || !prizes_) {
        content_->removeAllChildren();
        prizes_ = nullptr;
    }
    if (!bought) return showNoFundView();
    if (!prizes_) {
        prizes_ = showOwnFundView();
        prizes_->createSlider();
    }
    prizes_->show(event());
}
