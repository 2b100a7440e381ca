#pragma once

#include "engine/world/Node.h"
#include "gamedata/battle/Wave.h"

struct HeroTable;

/// The next duel in the ring: who fights whom, and what both have left.
class RingVsView : public Node {
public:
    explicit RingVsView(const Wave& enemies);

    /// Sends an own hero into the duel.
    void updateHero(int64_t heroId);
    /// 0: nobody was chosen yet.
    int64_t getFightHero() const { return heroId_; }

private:
    Node* addHead(double side, const HeroTable* hero, double hp);
    void addEnergy(double side, int64_t energy);

    int64_t heroId_ = 0;
    Node* head_ = nullptr;
};
