#pragma once

#include "engine/Node.h"

class BaseEntity;
class ProgressBar;

/// What the boss of a battle has left, in whole percent: any rest is still seen. Its position is its centre.
class BossBar : public Node {
public:
    BossBar();
    /// Follows a fighter from now on. The battle may not outlive the bar.
    void follow(BaseEntity& boss);
    /// Hit points at the last change; 0 once it has fallen.
    double getHp() const { return hp_; }

private:
    void update(const BaseEntity& boss);

    ProgressBar* bar_;
    double hp_ = 0;
};
