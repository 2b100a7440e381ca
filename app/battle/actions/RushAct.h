#pragma once

#include "battle/actions/BaseAction.h"
#include "battle/clock/Timer.h"
#include "battle/field/Piece.h"

/// The run at the enemy with which a wave begins, after a delay and before a wait. Nothing breaks it.
class RushAct : public BaseAction {
public:
    RushAct(BaseEntity& entity, const Piece& piece, double delay, double wait);

    void start() override;
    void pause() override;
    void resume() override;
    void stop() override;

private:
    Piece piece_;
    double delay_;
    double wait_;
    Timer run_;
    Timer end_;
};
