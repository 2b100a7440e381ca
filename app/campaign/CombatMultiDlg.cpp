#include "campaign/CombatMultiDlg.h"

#include "campaign/WipeListView.h"
#include "kit/buttons/ScaleButton.h"
#include "player/campaign/TriggerBo.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"

namespace {

/// Where the campaign's map has its button for encounters.
constexpr Vec2 EncountersFromCorner = {-53.5, -53};

} // namespace

CombatMultiDlg::CombatMultiDlg(const CombatBO::Wipe& wipe)
    : BaseDialog("dlg_bg_11.png")
    , sweeps_(static_cast<int>(wipe.prizes.size()))
    , teamUpgrade_(wipe.teamUpgrade) {
    setTitle("image/title/ui/title_tax.png");
    list_ = bg()->add<WipeListView>(Rect{45, 42, 800, 420}, wipe);
    hasCloseButton();
    getCloseButton()->setSound("ui_click_button");
    getCloseButton()->whenTapped([this] {
        Vec2 corner = {GAME_ORIGIANL_X + GAME_SIZE_WIDTH, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT};
        TriggerBo::triggerEvent(sweeps_, corner + EncountersFromCorner);
        startCloseDialog();
    });
    whenEnter([this] {
        if (std::exchange(teamUpgrade_, false)) ManagerUI::addTeamUpgradeDialog();
    });
}

void CombatMultiDlg::onShowEnd() {
    list_->start();
}
