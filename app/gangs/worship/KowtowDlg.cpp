#include "gangs/worship/KowtowDlg.h"

#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "gangs/worship/OfferingCard.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "player/gangs/Gang.h"
#include "protocol/requests/GangRequests.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr int Types = 3;
constexpr double CardScale = 0.86, Pitch = 266;

/// What keeps the player from it; empty when nothing does.
std::string obstacle(const GangDM::Worship& worship) {
    const Lord& lord = session<Lord>();
    if (session<Gang>().kowtowCount <= 0) return text("GangText", 64);
    int vip = VipDM::firstWith("unlockKowtow");
    if (worship.ingot > 0 && lord.vip < vip) return fill(text("GangText", 76), {vip});
    if (lord.coin < worship.coin || lord.ingot < worship.ingot) return text("GangText", 65);
    return "";
}

} // namespace

KowtowDlg::KowtowDlg(int64_t lordId)
    : BaseDialog("dlg_bg_11.png")
    , lordId_(lordId) {
    setTitle("image/title/ui/title_mobai_god.png");
    hasCloseButton();
    // The button that leads here lies where an offering is paid for.
    whenEnter([this] { ManagerUI::outlastDoubleTap(this, ManagerUI::ToRead); });
    for (int type = 1; type <= Types; ++type) {
        GangDM::Worship worship = GangDM::getWorship(type);
        Award cost =
            worship.ingot > 0 ? Award{BAG_KIND_INGOT, 0, worship.ingot} : Award{BAG_KIND_COIN, 0, worship.coin};
        std::string gain = text("GangText", 67) + std::to_string(worship.power);
        auto* card = bg()->add<OfferingCard>(type, gain, cost, [this, type] { kowtow(type); });
        place(card, {bg()->size().width / 2 + Pitch * (type - 2), 244})->setScale(CardScale);
    }
}

void KowtowDlg::kowtow(int type) {
    std::string why = obstacle(GangDM::getWorship(type));
    if (!why.empty()) return Toast::show(why);
    ManagerRequest::requestKowtow({this, [] { Toast::show(text("GangText", 66)); }}, lordId_, type);
}
