#pragma once

#include "battle/actions/AttackAct.h"

/// A blow with a figure of its own, aimed at whom it will strike.
class SkillAct : public AttackAct {
public:
    using AttackAct::AttackAct;

protected:
    void act(double seconds) override;
};
