#pragma once

#include "gamedata/heroes/Hero.h"
#include "player/battle/FightGameBO.h"

#include "engine/world/Node.h"

class ProgressBar;

/// What a hero has learnt in a battle: its experience grows before the player's eyes, level by level.
class BalanceHeroExpView : public Node {
public:
    BalanceHeroExpView(const HeroTable& hero, const HeroUpgrade& upgrade);
    void startShow();

private:
    void showEnd();
    void addFullBar();

    HeroUpgrade upgrade_;
    ProgressBar* bar_;
};
