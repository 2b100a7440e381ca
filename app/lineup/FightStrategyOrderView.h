#pragma once

#include "engine/world/Node.h"
#include "gamedata/battle/Formation.h"

class HeroHead;

/// In which order the two heroes of a lane cast their main skills in an automatic battle. A tap on one of them
/// adds it to the order, a tap on a place of the order takes it out again.
class FightStrategyOrderView : public Node {
public:
    FightStrategyOrderView(FormationPurpose purpose, int lane);

    /// As it stands now; 0: an empty place.
    const LaneOrder& getSkillData() const { return order_; }
    void setDefaultHeroHead();

private:
    void addHero(int64_t heroId, Vec2 point, double scale, int badge);
    const HeroTable* find(int64_t heroId) const;
    void addPlace(size_t index);
    HeroHead* addHead(size_t index);
    Vec2 placeAt(size_t index) const;

    void append(int64_t heroId);
    void takeOut(size_t index);
    void closeGaps();
    void flash(size_t index);
    size_t filled() const;

    FormationPurpose purpose_;
    int64_t front_ = 0, rear_ = 0;
    /// A lane with one hero has nothing to arrange.
    bool locked_;
    LaneOrder order_ = {};
    std::array<HeroHead*, 4> heads_ = {};
};
