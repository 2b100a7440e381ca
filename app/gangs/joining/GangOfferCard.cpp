#include "gangs/joining/GangOfferCard.h"

#include "engine/pictures/Label.h"
#include "gamedata/Lord.h"
#include "gangs/GangIcon.h"
#include "gangs/joining/GangApplyDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/Strip.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr Size Sheet = {GangOfferCard::Extent.width, 144};
constexpr double TextLeft = 146, FirstLine = 114;
enum Limit : int { Anyone = 1, Approved = 2, Nobody = 3 };

void join(const GangOffer& offer) {
    if (session<Lord>().level < offer.limitLevel) return Toast::show(text("GangText", 25));
    if (offer.limit == Anyone) return applyToGang(offer, "");
    make<GangApplyDlg>(offer)->open();
}

} // namespace

GangOfferCard::GangOfferCard(const GangOffer& offer) {
    setSize(Extent);
    setAnchor(Center);
    auto* strip = addStrip(this, Sheet);
    place(strip->add<GangIcon>(offer.partyIcon), {76, Sheet.height / 2});

    bool full = offer.num >= GangDM::MAX_MEMBERS;
    auto* name = strip->add<Label>(offer.partyName, FONTS_SIZE_BIG, Hue::Gold);
    place(name, {TextLeft, FirstLine}, Left);
    std::string members = full ? text("GangText", 13) : fill(text("GangText", 12), {offer.num});
    place(strip->add<Label>(members, FONTS_SIZE_SMALL, full ? Hue::Bad : Hue::Cream),
          {TextLeft + name->size().width + 10, FirstLine - 2}, Left);
    auto* level = strip->add<Label>(fill(text("GangText", 14), {offer.limitLevel}), FONTS_SIZE_SMALL);
    level->setColor(session<Lord>().level < offer.limitLevel ? Hue::Bad : Hue::Good);
    place(level, {TextLeft, 82}, Left);
    auto* declaration = strip->add<Label>(offer.declaration, FONTS_SIZE_SMALL, Hue::Muted);
    declaration->setBox({400, 60});
    place(declaration, {TextLeft, 66}, UpperLeft);

    if (offer.limit == Nobody || full) return;
    std::string words = text("GangText", offer.limit == Anyone ? 16 : 15);
    auto* button = strip->add<MenuButton>(
        "btn_2", [offer] { join(offer); }, words);
    place(button, {Sheet.width - 110, Sheet.height / 2});
}

void applyToGang(const GangOffer& offer, const std::string& message, Listener<> applied) {
    auto answered = [applied = std::move(applied)](Request& application) {
        bool member = application.data["partyId"].toInt() > 0;
        Toast::show(text("GangText", member ? 18 : 30));
        applied();
    };
    ManagerRequest::requestPartyApply(answered, offer.partyId, message);
}
