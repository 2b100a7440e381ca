#include "mines/TreasureView.h"

#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "lineup/HeroFightAdjustView.h"
#include "mines/MineCompletedDlg.h"
#include "mines/MineLimitDlg.h"
#include "mines/MinePage.h"
#include "mines/TreasureDefendDlg.h"
#include "mines/TreasureInviteDlg.h"
#include "player/mines/TreasureBO.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

TreasureView::TreasureView()
    : UIView("TreasureView", "image/scene/bj_dx.jpg") {
    hasPanel(false);
    addTitleView(1);
    getReturnButton()->setZ(1);
    resetView();
    addEventListener("onUIFront", [this](Event&) { resetView(); });
    NotificationData::bindUpdate(this, TreasureOverEvent, [this](const Value& over) {
        const Mine* mine = TreasureBO::getInvitation();
        if (!mine || over["treasureId"] != mine->treasureId || UIView::top(name()) != this) return;
        make<MineCompletedDlg>(Listener<>{this, [this] { leaveSoon(); }})->open();
    });
}

void TreasureView::resetView() {
    const Mine* mine = TreasureBO::getInvitation();
    if (!mine) return leaveSoon();
    if (page_) page_->remove();
    // What was mined at a companion's is counted when the player leaves it.
    page_ = add<MinePage>(*mine, 0, [this](size_t post) { onPostClick(post); });
}

void TreasureView::onPostClick(size_t post) {
    const Mine* mine = TreasureBO::getInvitation();
    if (!mine) return leaveSoon();
    switch (mine->getDefendPosState(post)) {
    case DEFEND_YAOQING: return TreasureInviteDlg::invite(*mine);
    case DEFEND_PAIZHU: return garrison();
    default: make<TreasureDefendDlg>(*mine, post, [this] { leaveSoon(); })->open();
    }
}

void TreasureView::garrison() {
    const Mine& mine = *TreasureBO::getInvitation();
    if (MineLimitDlg::isReached()) return Toast::show(text("TreasureText", "countLimit"));
    if (TreasureBO::getRemainTime(mine) > 0) return HeroFightAdjustView::openGarrison(mine.treasureId);
    Toast::show(textItem("TreasureText", "dispatchDesp", 5));
    leaveSoon();
}

void TreasureView::leaveSoon() {
    after(0.1, [this] {
        if (UIView::top(name()) == this) onReturnCallback();
    });
}
