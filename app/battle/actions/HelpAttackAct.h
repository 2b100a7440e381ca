#pragma once

#include "battle/actions/MainSkillAct.h"

/// The main skill of a rear fighter: it jumps in for its lane's front, who steps aside, casts and leaves again.
class HelpAttackAct : public MainSkillAct {
public:
    HelpAttackAct(BaseEntity& entity, const FighterSkill& skill, BaseEntity& front);

    void start() override;
    /// Until it has landed only the end of the battle stops it.
    void stop() override;

protected:
    /// Without another jump.
    void restart() override { MainSkillAct::start(); }
    void completed() override;

private:
    void landed();
    void helpComplete();

    BaseEntity& front_;
    bool notInterrupt_ = true;
    bool hadCompleted_ = false;
};
