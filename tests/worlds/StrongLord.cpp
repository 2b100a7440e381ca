/*
 * Sets up a fixed-seed world with a well-supplied veteran lord, and lets tests send him to a gang.
 */
#include "tests/worlds/StrongLord.h"

#include "gamedata/items/BagKind.h"
#include "protocol/requests/GangRequests.h"
#include "protocol/requests/TrialRequests.h"

StrongLord::StrongLord()
    : RandomDay(20260709) {
    server.world.newLord("刘玄德", 2);
    server.world.give(ITEM_TYPE_INGOT, 0, 30000);
    server.world.give(ITEM_TYPE_COIN, 0, 3000000);
    for (int currency : {ITEM_TYPE_PARTY_COIN, ITEM_TYPE_ARENA_COIN, ITEM_TYPE_TOWER_COIN})
        server.world.give(currency, 0, 20000);
    loadVeteran(900);
    ManagerRequest::requestGetTowerInfo({});
    settle();
}

// The list is asked for again after the application has settled, so what the client shows
// afterwards is the server's answer to it.
void StrongLord::join(int64_t partyId) {
    ManagerRequest::requestGetPartyList({}, 0);
    ManagerRequest::requestPartyApply({}, partyId, "");
    settle();
    visitGang();
}

void StrongLord::visitGang() {
    ManagerRequest::requestGetPartyList({}, 0);
    settle();
}
