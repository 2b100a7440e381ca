#pragma once

#include "battle/screens/CombatBattleView.h"

/// The battle of an element's trial. On its field some of the player's heroes are weaker, or the enemies
/// stronger.
class EightDiagramsView : public CombatBattleView {
public:
    explicit EightDiagramsView(const Fight& game);

protected:
    void asynEnd(int stars, Listener<> done) override;

private:
    void addSceneBuff();
};
