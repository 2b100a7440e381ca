#pragma once

#include "engine/world/Node.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

/// A gang that the player may join, with the way in: at once, or by an application.
class GangOfferCard : public Node {
public:
    static constexpr Size Extent = {850, 150};

    /// `joined` hears that the player is a member.
    GangOfferCard(const GangOffer& offer, Listener<> joined);
};

/// Asks a gang to take the player in, and says what it answered. `applied` hears of either answer before
/// `joined`.
void applyToGang(const GangOffer& offer, const std::string& message, Listener<> joined,
                 Listener<> applied = {});
