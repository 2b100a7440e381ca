#include "campaign/CombatMultiDlg.h"

#include "campaign/WipeListView.h"
#include "kit/buttons/ScaleButton.h"
#include "player/campaign/TriggerBo.h"
#include "shell/ManagerUI.h"

CombatMultiDlg::CombatMultiDlg(const CombatBO::Wipe& wipe, std::function<void()> closed)
    : BaseDialog("dlg_bg_11.png")
    , sweeps_(static_cast<int>(wipe.prizes.size()))
    , teamUpgrade_(wipe.teamUpgrade) {
    setTitle("image/title/ui/title_tax.png");
    list_ = bg()->add<WipeListView>(Rect{45, 52, 800, 395}, wipe);
    hasCloseButton();
    getCloseButton()->setSound("ui_click_button");
    getCloseButton()->whenTapped([this, closed = std::move(closed)] {
        TriggerBo::triggerEvent(sweeps_);
        closed();
        startCloseDialog();
    });
    whenEnter([this] {
        if (std::exchange(teamUpgrade_, false)) ManagerUI::addTeamUpgradeDialog();
    });
}

void CombatMultiDlg::onShowEnd() {
    list_->start();
}
