#pragma once

#include "engine/world/Node.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

/// A gang that the player may join, with the way in: at once, or by an application.
class GangOfferCard : public Node {
public:
    static constexpr Size Extent = {850, 150};

    explicit GangOfferCard(const GangOffer& offer);
};

/// Asks a gang to take the player in, and says what it answered.
void applyToGang(const GangOffer& offer, const std::string& message, Listener<> applied = {});
