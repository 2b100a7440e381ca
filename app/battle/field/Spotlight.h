#pragma once

#include <functional>

class BaseEntity;
class FightManager;

/// Holds the battle for a fighter of the player's who casts: everybody else stands still in the dark.
class Spotlight {
public:
    explicit Spotlight(FightManager& manager)
        : manager_(manager) {}

    void pauseScene(BaseEntity& caster);
    void resumeScene(BaseEntity& caster);
    /// The same for divine weapons: without the dark before the caster is there, with a banner afterwards.
    void pauseHelpSbScene(BaseEntity& caster);
    void pauseSbScene(BaseEntity& caster);
    void resumeSbScene(BaseEntity& caster);
    /// Somebody holds the battle, so nobody else can.
    bool scenePaused() const { return scenePaused_; }
    /// A wave begins, held by nobody.
    void reset();
    /// The limit of the battle stands still with the scene.
    std::function<void(bool paused)> pauseTimer;

private:
    void freezeScene(BaseEntity& caster, bool dark);

    FightManager& manager_;
    bool scenePaused_ = false;
    bool sbScenePaused_ = false;
};
