#include "gangs/worship/PartyContributeView.h"

#include "engine/Label.h"
#include "engine/NinePatch.h"
#include "gamedata/Lord.h"
#include "gangs/worship/PartyContributeAwardDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "kit/icons/ItemView.h"
#include "player/gangs/PartyBO.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr int Types = 3;
constexpr double Pitch = 326;

std::vector<Award> awardsOf(const GangDM::Contribute& offering) {
    std::vector<Award> awards = offering.awards;
    awards.push_back({BAG_KIND_ACTION, 0, static_cast<double>(offering.power)});
    return awards;
}

} // namespace

PartyContributeView::PartyContributeView()
    : UIView("PartyContributeView") {
    removePanel();
    addTitleView();
    for (int type = 1; type <= Types; ++type) addOffering(type, size().width / 2 + Pitch * (type - 2));
}

void PartyContributeView::addOffering(int type, double x) {
    GangDM::Contribute offering = GangDM::getContribute(type);
    auto* card =
        add<ScaleButton>("gang/kowtow" + std::to_string(type) + ".png", [this, type] { contribute(type); });
    place(card, {x, GAME_ORIGIANL_Y + 368});
    double middle = card->size().width / 2;
    auto* gain =
        card->add<Label>(fill(text("GangText", 173), {offering.partyExp}), FONTS_SIZE_MEDIUM, Hue::Gold);
    gain->setOutline(Hue::Edge, 2);
    place(gain, {middle, card->size().height - 44}, Center);

    auto* plate = place(card->add<NinePatch>(commonImage("info_bg.png"), Size{210, 40}), {middle, 106});
    auto* caption = plate->add<Label>(text("GangText", 174), FONTS_SIZE_SMALL, Hue::Cream);
    place(caption, {16, 20}, Left);
    BagKind money = offering.inCoins ? BAG_KIND_COIN : BAG_KIND_INGOT;
    plate->addChild(
        place(createAwardLine({{money, 0, offering.cost}}).get(), {26 + caption->size().width, 20}));

    auto* tray =
        place(add<NinePatch>(commonImage("info_bg_75.png"), Size{250, 112}), {x, GAME_ORIGIANL_Y + 92});
    addAwards(tray, awardsOf(offering), 2, 0.8);
}

void PartyContributeView::contribute(int type) {
    GangDM::Contribute offering = GangDM::getContribute(type);
    const Lord& lord = session<Lord>();
    if (session<Gang>().contributeCount > 0) return Toast::show(text("GangText", 175));
    if ((offering.inCoins ? lord.coin : lord.ingot) < offering.cost)
        return Toast::show(text("GangText", offering.inCoins ? 176 : 177));
    PartyBO::partyContribute(
        type, {this, [offering] {
                   make<PartyContributeAwardDlg>(awardsOf(offering), offering.partyExp)->openOnScreen();
               }});
}
