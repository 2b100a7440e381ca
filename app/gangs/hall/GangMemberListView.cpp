#include "gangs/hall/GangMemberListView.h"

#include "gamedata/Lord.h"
#include "gangs/hall/GangMemberManaDlg.h"
#include "gangs/hall/GangMemberRow.h"
#include "player/gangs/PartyBO.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"

namespace {

void openMember(const GangMember& member) {
    GangOffice own = PartyBO::getMyOfficial();
    if (own <= OFFICIAL_MEMBER || member.lord.lordId == session<Lord>().lordId) return;
    if (own == OFFICIAL_ELDER && member.official > OFFICIAL_MEMBER) return;
    make<GangMemberManaDlg>(member)->open();
}

} // namespace

GangMemberListView::GangMemberListView(Rect place)
    : CardList(place, 1, GangMemberRow::Height, [this](Node* card, const GangMember& member) {
        Listener<> changed{this, [this, lordId = member.lord.lordId] { renewRow(lordId); }};
        card->add<GangMemberRow>(card->size(), member, changed);
    }) {
    whenTapped(openMember);
    createSlider();
    addShades();
    fill(session<Gang>().lordList);
    NotificationData::bindUpdate(this, PartyApplyEvent, [this] { refill(session<Gang>().lordList); });
}

void GangMemberListView::renewRow(int64_t lordId) {
    auto idOf = [](const GangMember& member) { return member.lord.lordId; };
    const auto& members = session<Gang>().lordList;
    auto member = std::ranges::find(members, lordId, idOf);
    if (member != members.end()) change(placeOf(lordId, idOf), *member);
}
