#pragma once

#include "battle/screens/WaveBattleView.h"

class BossBar;

/// A member's turn against the boss that its gang has called. Whatever the outcome, the damage stays done.
class PartyBossBattleView : public WaveBattleView {
public:
    explicit PartyBossBattleView(const Fight& game);

private:
    void showResult(int stars) override;

    BossBar* bossBar_;
};
