#pragma once

#include "battle/screens/ArenaBattleView.h"
#include "engine/services/Value.h"

/// An earlier fight between two lords, over a rank or a mine, watched again: `FightRecords::asynReplay` has
/// prepared it.
class ReplayBattleView : public ArenaBattleView {
public:
    /// The other lord, {name, head}: the number of the portrait.
    ReplayBattleView(const Fight& game, const Value& rival);

private:
    void setRoles(const Value& left, const Value& right);
    void showResult(int stars) override;

    Node* roles_ = nullptr; ///< both lords
};
