#pragma once

#include "battle/screens/WaveBattleView.h"
#include "protocol/Listener.h"

class FightLabel;
class MagicFindView;

/// The battle of a campaign stage, in the modes chapter, elite and purgatory: enemies drop chests and coins.
class CombatBattleView : public WaveBattleView {
public:
    explicit CombatBattleView(const Fight& game);

protected:
    /// At another place, for features whose enemies drop things too. They start it themselves.
    CombatBattleView(const Fight& game, const std::string& background);
    /// Tells the server with how many stars it ended; then comes the result.
    virtual void asynEnd(int stars, Listener<> done);

    void showResult(int stars) override;
    void pickUp() override;

private:
    void addDrops();

    MagicFindView* dropView_;
    FightLabel* bxLabel_;
    FightLabel* coinLabel_;
    int bxCount_ = 0;
    double coinCount_ = 0;
};
