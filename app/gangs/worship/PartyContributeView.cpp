#include "gangs/worship/PartyContributeView.h"

#include "engine/pictures/NinePatch.h"
#include "gamedata/Lord.h"
#include "gangs/worship/OfferingCard.h"
#include "gangs/worship/PartyContributeAwardDlg.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "player/gangs/PartyBO.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr int Types = 3, InCoins = 1;
constexpr double Pitch = 326;

std::vector<Award> awardsOf(const GangDM::Contribute& offering) {
    std::vector<Award> awards = offering.awards;
    awards.push_back({BAG_KIND_ACTION, 0, static_cast<double>(offering.power)});
    return awards;
}

} // namespace

PartyContributeView::PartyContributeView()
    : UIView("PartyContributeView") {
    hasPanel(false);
    addTitleView();
    // The gang's sign that leads here lies where offerings are, and so do the buttons of questions.
    whenEnter([this] { ManagerUI::outlastDoubleTap(this, ManagerUI::ToRead); });
    addEventListener("onDialogAnswered",
                     [this](Event&) { ManagerUI::outlastDoubleTap(this, ManagerUI::ToRead); });
    for (int type = 1; type <= Types; ++type) addOffering(type, size().width / 2 + Pitch * (type - 2));
}

void PartyContributeView::addOffering(int type, double x) {
    GangDM::Contribute offering = GangDM::getContribute(type);
    Award cost = {type == InCoins ? BAG_KIND_COIN : BAG_KIND_INGOT, 0, offering.cost};
    std::string gain = fill(text("GangText", 173), {offering.partyExp});
    place(add<OfferingCard>(type, gain, cost, [this, type] { contribute(type); }), {x, GAME_ORIGIANL_Y + 368});
    auto* tray =
        place(add<NinePatch>(commonImage("info_bg_75.png"), Size{250, 112}), {x, GAME_ORIGIANL_Y + 92});
    addAwards(tray, awardsOf(offering), 2, 0.8);
}

void PartyContributeView::contribute(int type) {
    GangDM::Contribute offering = GangDM::getContribute(type);
    const Lord& lord = session<Lord>();
    if (session<Gang>().contributeCount > 0) return Toast::show(text("GangText", 175));
    if (type == InCoins && lord.coin < offering.cost) return Toast::show(text("GangText", 176));
    if (type != InCoins && lord.ingot < offering.cost) return Toast::show(text("GangText", 177));
    PartyBO::partyContribute(
        type,
        {this, [offering] { make<PartyContributeAwardDlg>(awardsOf(offering), offering.partyExp)->open(); }});
}
