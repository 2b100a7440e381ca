#pragma once

#include "battle/actions/BaseAction.h"

/// One step, to a neighbouring cell, towards the place before the fighter's opponent.
class MoveAct : public BaseAction {
public:
    using BaseAction::BaseAction;

    void start() override;
    void stop() override;
};
