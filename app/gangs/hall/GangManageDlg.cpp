#include "gangs/hall/GangManageDlg.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Screen.h"
#include "gangs/GangManageNoticeDlg.h"
#include "gangs/GangOptionDlg.h"
#include "gangs/hall/GangManageApplyDlg.h"
#include "gangs/hall/GangManageMemberDlg.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "player/gangs/PartyBO.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

namespace {

constexpr Size Panel = {275, 400};

Vec2 atTheRight() {
    return {Screen::size().width - Panel.width / 2 - 20, Screen::size().height / 2};
}

} // namespace

GangManageDlg::GangManageDlg()
    : BaseDialog("info_bg_d_4.png", {.size = Panel, .position = atTheRight()}) {
    auto* applications = addDuty(1, [] { make<GangManageApplyDlg>()->open(); });
    setRedDotWhile(applications, [] { return !session<Gang>().applicants.empty(); });
    addDuty(2, [] { make<GangManageMemberDlg>()->open(); });
    addDuty(3, [] { make<GangManageNoticeDlg>()->open(); });
    addDuty(4, [] { make<GangOptionDlg>()->open(); });
    if (PartyBO::getMyOfficial() == OFFICIAL_MASTER) addDuty(5, [this] { dismiss(); });
    closeOutside();
}

MenuButton* GangManageDlg::addDuty(int number, std::function<void()> tapped) {
    constexpr double Pitch = 74;
    std::string picture = commonImage("gang/manaBtn" + std::to_string(number));
    ButtonLook look(make<Sprite>(picture + ".png"), make<Sprite>(picture + "_s.png"));
    Vec2 at = {Panel.width / 2, Panel.height - 52 - Pitch * (number - 1)};
    return place(bg()->add<MenuButton>(look, std::move(tapped)), at);
}

void GangManageDlg::dismiss() {
    auto dismissed = [this] {
        Toast::show(text("GangText", 59));
        close();
        UIDirector::pop();
    };
    auto agreed = [this, dismissed] {
        ManagerRequest::requestPartyOperate({this, dismissed}, ManagerRequest::PARTY_DISMISS, "");
    };
    make<ConfirmDialog>(text("GangText", 58), agreed)->open();
}
