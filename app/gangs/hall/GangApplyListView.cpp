#include "gangs/hall/GangApplyListView.h"

#include "engine/pictures/Label.h"
#include "gangs/hall/GangMemberApplyDlg.h"
#include "gangs/hall/GangMemberRow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/LordPortrait.h"
#include "kit/lists/Strip.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

void drawApplicant(Node* card, const GangApplicant& applicant) {
    const GangLord& lord = applicant.lord;
    Size extent = {card->size().width - 20, card->size().height - 4};
    auto* strip = addStrip(card, extent);
    double middle = extent.height / 2;
    place(strip->add<LordPortrait>(lord.lordIcon, lord.lordLevel), {66, middle})->setScale(0.76);
    place(strip->add<Label>(lord.lordName, FONTS_SIZE_BIG, Hue::Gold), {130, middle}, Left);
    std::string date = text("GangText", 42) + applicant.applyDate;
    place(strip->add<Label>(date, FONTS_SIZE_SMALL, Hue::Muted), {extent.width - 30, middle}, Right);
}

} // namespace

GangApplyListView::GangApplyListView(Rect place)
    : CardList(place, 1, GangMemberRow::Height, drawApplicant) {
    whenTapped([](const GangApplicant& applicant) { make<GangMemberApplyDlg>(applicant)->open(); });
    createSlider();
    addShades();
    setEmptyText(text("GangText", "noApplicant"));
    NotificationData::bindUpdate(this, PartyApplyEvent, [this] { refill(session<Gang>().applicants); });
}

void GangApplyListView::load(Listener<> done) {
    ManagerRequest::requestGetPartyApplyList(std::move(done));
}
