#pragma once

#include "battle/actions/SkillAct.h"

/// A main skill, or the divine weapon's in its place. While one of the player's prepares it, everybody else
/// stands still.
class MainSkillAct : public SkillAct {
public:
    using SkillAct::SkillAct;

    void start() override;
    void pause() override;
    void resume() override;
    void stop() override;

protected:
    /// Nobody waits for fighters that cast by themselves, nor where all do.
    bool holdsScene() const;
    void continueAction() override;

private:
    Timer banner_;
};
