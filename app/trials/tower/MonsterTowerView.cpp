#include "trials/tower/MonsterTowerView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/dialogs/Toast.h"
#include "player/trials/TowerBO.h"
#include "protocol/requests/TrialRequests.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"
#include "trials/tower/MonsterTowerStageInfoView.h"
#include "trials/tower/MosterTowerListView.h"

namespace {

enum Layer { Tower, Bar, Info, Return };

/// Stays open while there are no runs left.
class RestartDlg : public ConfirmDialog {
public:
    explicit RestartDlg(std::function<void()> restart)
        : ConfirmDialog(text("MosterTowerText", 29), std::move(restart)) {}

protected:
    void onOk() override {
        if (TowerBO::getTowerInfo().times > 0) return ConfirmDialog::onOk();
        Toast::show(text("MosterTowerText", 26));
    }
};

} // namespace

MonsterTowerView::MonsterTowerView()
    : UIView("MonsterTowerView", "image/scene/bg_zyt.jpg") {
    hasPanel(false);
    getReturnButton()->setZ(Return);
    // What a chest holds may raise the lord's level.
    NotificationData::bindUpdate(this, TeamLevelEvent, [] { ManagerUI::addTeamUpgradeDialog(); });
    if (TowerBO::isCurrent()) showTower();
    follow(this, TowerBO::isCurrent, [this](bool current) {
        if (current) return;
        auto show = [this] {
            if (!tower_ || tower_->isOutdated()) showTower();
        };
        // Over a tower that is there already, nothing has to wait.
        ManagerRequest::requestGetTowerInfo({this, show}, !tower_);
    });
}

void MonsterTowerView::addInfoBar() {
    constexpr double Pitch = 150, Height = 66;
    auto* bar = add<NinePatch>(commonImage("info_bg.png"), Size{3 * Pitch + 236, Height});
    place(bar, {size().width - 8, 8}, LowerRight)->setZ(Bar);
    double x = Pitch / 2 + 4;
    auto addButton = [bar, &x](int name, std::function<void()> tapped) {
        place(bar->add<MenuButton>("btn_1", std::move(tapped), coloredText("MosterTowerText", name)),
              {x, Height / 2});
        x += Pitch;
    };
    addButton(1, [] { make<RuleDescDlg>(text("MosterTowerText", 27))->open(); });
    addButton(2, [] { UIDirector::pushUI(Doors::make("TowerShopView"), UIDirector::UI_LEVEL_MIN, true); });
    auto* times = place(bar->add<Label>("", FONTS_SIZE_SMALL, textColor("MosterTowerText", 4)),
                        {x - Pitch / 2 + 8, Height / 2}, Left);
    follow(
        times, [] { return TowerBO::getTowerInfo().times; },
        [times](int left) { times->setText(text("MosterTowerText", 4) + std::to_string(left)); });
    x = bar->size().width - Pitch / 2 - 4;
    addButton(3, [this] { askRestart(); });
}

void MonsterTowerView::showTower() {
    if (tower_) {
        info_->hide();
        tower_->remove();
    } else {
        info_ = add<MonsterTowerStageInfoView>();
        info_->setZ(Info);
        addInfoBar();
    }
    // A list ends in a little free room, which stays out of sight.
    constexpr double FootRoom = 10;
    tower_ = add<MosterTowerListView>(Rect{0, -FootRoom, size().width, size().height + FootRoom},
                                      [this](int floor) { choose(floor); });
    tower_->setZ(Tower);
}

void MonsterTowerView::choose(int floor) {
    if (floor == 0) return info_->hide();
    if (floor > TowerBO::getTowerInfo().towerId || floor == info_->floor()) return;
    TowerBO::asynTowerStageInfo(floor, {this, [this, floor] { info_->show(floor); }});
}

void MonsterTowerView::askRestart() {
    make<RestartDlg>(Listener<>{this,
                                [this] {
                                    TowerBO::asynTowerReset({this, [this] { showTower(); }});
                                }})
        ->open();
}
