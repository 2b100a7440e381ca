#pragma once

#include "engine/world/Node.h"
#include "gamedata/battle/BattleMode.h"

class ScaleButton;
struct Combat;

/// The chest beside a stage. Three stars open it: then it floats in a light. Before, a tap shows what it holds.
/// Its position is its centre.
class StageChest : public Node {
public:
    StageChest(BattleMode mode, const Combat& combat);
    /// Whether the stage has a chest, and it is still there.
    static bool waits(BattleMode mode, const Combat& combat);

    /// Told when it was opened and has gone.
    void whenOpened(std::function<void()> opened) { opened_ = std::move(opened); }

protected:
    void onEnter() override;

private:
    void tap();
    void floatInLight();

    BattleMode mode_;
    int64_t combatId_;
    bool ready_;
    ScaleButton* button_;
    std::function<void()> opened_;
};
