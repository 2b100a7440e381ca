#pragma once

#include "engine/world/Geometry.h"
#include "engine/world/Node.h"

#include <string>
#include <vector>

class AssistSceneTipView;
struct BattleTip;

/// The advice in a guided battle: what its people say, and the head to tap. Nothing else can be tapped.
class NewerBattleView : public Node {
public:
    NewerBattleView();

    /// Shows a phase, tip after tip; `head` is what its pointer means. At the end it tells what the last tip
    /// wants to be done. A phase that is over by now does the same at once, with nothing to do.
    using Ended = std::function<void(const std::string& act)>;
    void showStep(std::vector<BattleTip>* phase, Vec2 head, Ended ended);
    void whenSkipped(std::function<void()> skipped) { skipped_ = std::move(skipped); }

private:
    AssistSceneTipView* people_;
    std::function<void()> skipped_;
};
