#pragma once

#include "battle/field/HeadGroup.h"
#include "engine/world/Node.h"

#include <optional>

class BaseEntity;
class FightInfo;
class FightSkillView;
class ProgressBar;

/// The heads of a lane: a large one for who fights, a small one for who waits behind, and below them the energy
/// that they share. Its position is the middle of the large head.
class FightHeadGroup : public Node, public HeadGroup {
public:
    explicit FightHeadGroup(int lane);

    /// Nobody stands in the lane any more.
    void clear();
    /// Reads how things stand; once a step.
    void update(const FightInfo& info);
    /// Where a fighter's head is on the screen.
    std::optional<Vec2> placeOf(const BaseEntity& entity) const;

    void setEntity(ManualHeroEntity& entity, bool front) override;
    void exchange() override;
    void setEnabled(bool enabled) override;
    void show(bool shown) override;

private:
    void changeHeads();
    void showChangeLabel();

    int lane_;
    FightSkillView* first_;
    FightSkillView* subs_;
    ProgressBar* mpBar_;
    double mp_ = 0;
};
