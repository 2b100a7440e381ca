#pragma once

#include "gangs/raids/UnionBattleView.h"

class BossBar;

/// The same at the city of a chapter's boss, who comes with the last wave.
class UnionBossBattleView : public UnionBattleView {
public:
    explicit UnionBossBattleView(const Fight& game);

private:
    /// In place of the wave's number the bar tells how far the siege has got.
    void showWave() override;

    BossBar* bossBar_;
};
