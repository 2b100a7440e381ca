#include "gangs/GangDoors.h"

#include "gangs/GangActiveView.h"
#include "gangs/GangMainView.h"
#include "gangs/bosses/BossDoors.h"
#include "gangs/hall/GangFunView.h"
#include "gangs/hall/GangManageDlg.h"
#include "gangs/hall/GangMemberChatDlg.h"
#include "gangs/raids/RaidDoors.h"
#include "gangs/worship/GangKowtowHelper.h"
#include "gangs/worship/KowtowRewardDlg.h"
#include "gangs/worship/PartyContributeView.h"
#include "shell/Doors.h"
#include "shell/Session.h"

using Doors::maker;

namespace {

// Dialogs that lead on to others place themselves on the screen.

Ref<Node> gangManageDlg(const Value&, const Doors::Answer&) {
    make<GangManageDlg>()->open();
    return {};
}

/// With the lord's id.
Ref<Node> gangMemberChatDlg(const Value& lordId, const Doors::Answer&) {
    for (const GangMember& member : session<Gang>().lordList)
        if (lordId == member.lord.lordId) make<GangMemberChatDlg>(member.lord)->open();
    return {};
}

/// With the lord's id: the row of a member who can be worshipped.
Ref<Node> gangKowtowRow(const Value& lordId, const Doors::Answer&) {
    for (const GangMember& member : session<Gang>().lordList)
        if (lordId == member.lord.lordId) return GangKowtowHelper::createItemView(member);
    return {};
}

} // namespace

void setGangDoors() {
    Doors::set("GangMainView", maker<GangMainView>());
    Doors::set("GangActiveView", maker<GangActiveView>());
    Doors::set("GangFunView", maker<GangFunView>());
    Doors::set("GangManageDlg", gangManageDlg);
    Doors::set("GangKowtowHelper", gangKowtowRow);
    Doors::set("GangMemberChatDlg", gangMemberChatDlg);
    Doors::set("PartyContributeView", maker<PartyContributeView>());
    Doors::set("KowtowRewardDlg", maker<KowtowRewardDlg>());
    setRaidDoors();
    setBossDoors();
}
