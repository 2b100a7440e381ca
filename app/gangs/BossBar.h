#pragma once

#include "engine/world/Node.h"

#include <map>

class BaseEntity;
class ProgressBar;

/// What the bosses of a battle have left together, in whole percent: any rest is still seen. It is full before
/// they come. Its position is its centre.
class BossBar : public Node {
public:
    /// A portrait stands before it.
    explicit BossBar(Ref<Node> portrait = {});
    /// Follows one more fighter from now on. The battle may not outlive the bar.
    void follow(BaseEntity& boss);
    /// Hit points at the last change; 0 once all have fallen.
    double getHp() const;

private:
    struct Life {
        double hp, maxHp;
    };
    void update(const BaseEntity& boss);

    ProgressBar* bar_;
    std::map<const BaseEntity*, Life> bosses_;
};
