#pragma once

#include "engine/world/Node.h"
#include "player/gangs/PartyBossBO.h"

/// A boss among the others: what it is doing can be seen on the card. Officers call a sleeping one by a tap,
/// everybody fights a called one.
class PartyBossCard : public Node {
public:
    explicit PartyBossCard(const PartyBoss& boss);

    /// Refuses in words what can't be done.
    static void bossBtnClicked(int64_t bossId);
};
