#include "gangs/worship/KowtowRewardDlg.h"

#include "engine/pictures/Label.h"
#include "gamedata/VipDM.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/text/NumberHelper.h"
#include "player/gangs/Gang.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr double Column = 90;

} // namespace

KowtowRewardDlg::KowtowRewardDlg()
    : BaseDialog("dlg_bg_11.png") {
    setTitle("image/title/ui/title_mobai_god.png");
    hasCloseButton();
    place(bg()->add<Label>(text("GangText", 69), FONTS_SIZE_MEDIUM, Hue::Gold), {Column, 440}, Left);
    auto* rules = bg()->add<Label>(text("GangText", 70), FONTS_SIZE_SMALL, Hue::Cream);
    rules->setBox({700, 0});
    place(rules, {Column, 414}, UpperLeft);
    auto* left = place(bg()->add<Label>("", FONTS_SIZE_SMALL, Hue::Good), {Column, 212}, Left);
    auto count = [] {
        return std::to_string(session<Gang>().kowtowCount) + "/" +
               std::to_string(VipDM::privilege("kowtowLimit"));
    };
    follow(left, count, [left](const std::string& now) { left->setText(text("GangText", 71) + now); });
    auto* coins = place(bg()->add<Label>("", FONTS_SIZE_SMALL, Hue::Gold), {Column, 168}, Left);
    follow(
        coins, [] { return session<Gang>().kowtowCoin; },
        [coins](double now) { coins->setText(text("GangText", 72) + NumberHelper::whole(now)); });
    place(bg()->add<MenuButton>(
              "btn_2", [this] { receive(); }, text("GangText", 73)),
          {bg()->size().width / 2, 88});
}

void KowtowRewardDlg::receive() {
    if (session<Gang>().kowtowCoin <= 0) return Toast::show(text("GangText", 74));
    ManagerRequest::requestGetKowtowCoin({this, [] { Toast::show(text("GangText", 75)); }});
}
