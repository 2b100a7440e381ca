#pragma once

#include "battle/actions/BaseAction.h"
#include "battle/clock/Timer.h"

/// A pause between two actions, in seconds.
class WaitAct : public BaseAction {
public:
    WaitAct(BaseEntity& entity, double seconds);

    void start() override;
    void pause() override { timer_.pause(); }
    void resume() override { timer_.resume(); }
    void stop() override { timer_.stop(); }

private:
    double seconds_;
    Timer timer_;
};
