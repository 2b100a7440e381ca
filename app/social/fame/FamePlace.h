#pragma once

#include "engine/world/Node.h"
#include "player/social/FameRankBo.h"

/// A lord of the hall of fame on a plinth, with name, worth and praises. Its position is between the feet.
class FamePlace : public Node {
public:
    /// `place` counts from 1.
    FamePlace(const FameRank& lord, int place, FameRankBo::Board board, std::function<void()> praised);

    /// The lord's own words.
    void speak(bool on);
    void celebrate();

private:
    void addPlate(const FameRank& lord, int place, FameRankBo::Board board);

    Node* praise_;
    Node* bubble_;
};
