#include "gangs/hall/GangMemberListView.h"

#include "gamedata/Lord.h"
#include "gangs/hall/GangMemberManaDlg.h"
#include "gangs/hall/GangMemberRow.h"
#include "player/gangs/PartyBO.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"

GangMemberListView::GangMemberListView(Rect place)
    : GridList(place, 1, GangMemberRow::Height, [this](Node* card, size_t i) {
        Listener<> changed{this, [this, i] { redraw(i); }};
        card->add<GangMemberRow>(card->size(), session<Gang>().lordList[i], changed);
    }) {
    whenTapped(openMember);
    addSlider();
    addShades();
    fill(session<Gang>().lordList.size());
    NotificationData::bindUpdate(this, PartyApplyEvent, [this] { refill(session<Gang>().lordList.size()); });
}

void GangMemberListView::openMember(size_t index) {
    const GangMember& member = session<Gang>().lordList[index];
    GangOffice own = PartyBO::getMyOfficial();
    if (own <= OFFICIAL_MEMBER || member.lord.lordId == session<Lord>().lordId) return;
    if (own == OFFICIAL_ELDER && member.official > OFFICIAL_MEMBER) return;
    make<GangMemberManaDlg>(member)->open();
}
