#pragma once

#include "engine/world/Node.h"

#include <functional>

class FightLabel;
class MenuButton;

/// The battle's clock, and the button that stops the battle.
class FightTitleBar : public Node {
public:
    explicit FightTitleBar(std::function<void()> paused);

    /// In seconds.
    void updateTime(double seconds);
    /// Of battles that can't be stopped at all.
    void disablePause() { canPause_ = false; }
    /// Not while a skill is shown closely: a tap does nothing then.
    void setPauseEable(bool able) { pauseEable_ = able; }
    /// Seen while there is something to pause.
    void updateBtn(bool shown);

private:
    FightLabel* timeLabel_;
    MenuButton* pauseBtn_;
    bool canPause_ = true;
    bool pauseEable_ = true;
};
