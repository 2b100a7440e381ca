#pragma once

#include "engine/world/Node.h"

#include <optional>

class Armature;
class ManualHeroEntity;
class ProgressBar;
class Sprite;
class TimeView;

/// The head of one of the player's fighters: how it fares, how long its main skill rests, a light when it can
/// be cast, and a tap that casts it.
class FightSkillView : public Node {
public:
    FightSkillView(int lane, bool large);

    void setEntity(ManualHeroEntity* entity);
    const ManualHeroEntity* entity() const { return entity_; }
    /// Reads from the fighter how things stand; once a step.
    void update();
    void setEnabled(bool enabled) { enabled_ = enabled; }

private:
    void setHead();
    void updateHp();
    void cast();
    /// A front casts while it fights, a rear to help it: not for one who falls, steps aside or rises again.
    bool isHeard() const;

    ManualHeroEntity* entity_ = nullptr;
    bool enabled_ = false;
    std::optional<double> share_; ///< of the hit points, as shown

    Node* light_;
    Node* weaponLight_;
    Node* head_;
    Node* badges_; ///< how good the hero is
    ProgressBar* hpBar_;
    Node* maskView_;
    Sprite* deadLabel_;
    TimeView* timeView_;
};
