#pragma once

#include "battle/actions/BaseAction.h"

/// A rear fighter jumps onto the field for good, in place of its fallen front.
class InterveneAct : public BaseAction {
public:
    using BaseAction::BaseAction;

    void start() override;
    void stop() override { stopped_ = true; }

private:
    void landed();

    bool stopped_ = false;
};
