#pragma once

#include "engine/world/Node.h"

struct Achievement;
struct AchievementAward;

/// One stage of an achievement: what it asks for, how far the player is, and what it pays. A tap on an award
/// that glows takes it.
class AchievementStage : public Node {
public:
    static constexpr Size Area = {750, 132};
    explicit AchievementStage(int64_t id);

private:
    void show(const Achievement& stage);
    Ref<Node> createAward(const AchievementAward& award, bool finished);
    void take(int number, int vip);

    int64_t id_;
};
