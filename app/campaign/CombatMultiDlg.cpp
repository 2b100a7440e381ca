#include "campaign/CombatMultiDlg.h"

#include "campaign/WipeListView.h"
#include "kit/buttons/ScaleButton.h"
#include "player/campaign/TriggerBo.h"

CombatMultiDlg::CombatMultiDlg(const CombatBO::Wipe& wipe)
    : BaseDialog("dlg_bg_11.png")
    , sweeps_(static_cast<int>(wipe.prizes.size()))
    , news_(wipe.news) {
    setTitle("image/title/ui/title_tax.png");
    list_ = bg()->add<WipeListView>(Rect{45, 52, 800, 395}, wipe);
    hasCloseButton();
    getCloseButton()->setSound("ui_click_button");
    getCloseButton()->whenTapped([this] {
        TriggerBo::triggerEvent(sweeps_);
        startCloseDialog();
    });
    whenEnter([this] { BagBO::show(std::exchange(news_, {})); });
}

void CombatMultiDlg::onShowEnd() {
    list_->start();
}
