#pragma once

#include "gamedata/heroes/Hero.h"

#include "engine/world/Node.h"

#include <vector>

class ProgressBar;
class Sprite;

/// A hero who stands in a lineup, with the bars and marks behind its head. Its position is where its feet are.
class StandingHero : public Node {
public:
    enum class Looks { Right, Left };
    StandingHero(const HeroTable& hero, Looks looks);

    int64_t heroId() const { return heroId_; }
    /// The figure alone, to tap or to tell about.
    Node* body() const;

    /// What it has left, 0 to 1. Without any it stands in the dark.
    void showHp(double share);
    void showHired();
    /// One mark for each bond that the hero has, bright for those that help it now.
    void showBonds(const std::vector<bool>& active);

    // Movements of the figure alone: none of them changes its place.
    void land();
    void lift();
    void settle();
    /// Fades away upwards, then goes.
    void leave();

private:
    void breathe();
    /// Marks stand at the hero's back.
    Vec2 behind(Vec2 way) const;

    int64_t heroId_;
    Looks looks_;
    Sprite* figure_;
    ProgressBar* hp_ = nullptr;
    Node* bonds_ = nullptr;
};
