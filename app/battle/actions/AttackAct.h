#pragma once

#include "battle/actions/BaseAction.h"
#include "battle/clock/TimeData.h"
#include "battle/fighter/SkillSet.h"

#include <optional>

/// A blow: a while after its start it strikes, and later the fighter chooses anew. At first another's blow can
/// break it, and for a while nothing may hurt the fighter.
class AttackAct : public BaseAction {
public:
    AttackAct(BaseEntity& entity, const FighterSkill& skill);

    void start() override;
    void pause() override;
    void resume() override;
    void stop() override;
    bool interrupt() override;
    bool isGodTime() const override { return godTime_ && godTime_->getTime() > 0; }
    bool hidesBuffs() const override { return skill_.asset && skill_.asset->buffHide; }

protected:
    /// It was broken, and begins anew.
    virtual void restart() { start(); }
    /// What the figure does, in so many seconds.
    virtual void act(double seconds);
    /// The moment at which it strikes.
    virtual void continueAction() {}
    virtual void completed();

    const FighterSkill& skill_;
    /// Added to skills that last longer than the fighter's pace.
    double delayTimeValue_;

private:
    void strike();
    void stopTimers();
    template<class Change>
    void forTimers(Change change);

    std::optional<TimeData> breakTime_;
    std::optional<TimeData> godTime_;
    Timer actTimer_;
    Timer waitTimer_;
    Timer delayTimer_;
    Timer godStarter_;
    int64_t sound_ = 0;
    bool broken_ = false;
};
