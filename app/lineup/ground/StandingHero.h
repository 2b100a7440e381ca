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
    /// Where one touches it, above its feet.
    static constexpr double TouchedWidth = 40, TouchedHeight = 100;
    StandingHero(const HeroTable& hero, Looks looks);

    int64_t heroId() const { return heroId_; }
    /// How large the figure is from here. The bars and marks keep their size.
    void setStature(double scale);
    /// The figure alone, to tap or to tell about.
    Node* body() const;

    /// What it has left, 0 to 1. Without any it stands in the dark.
    void showHp(double share);
    void showHired();
    /// One mark for each bond that the hero has, bright for those that help it now.
    void showBonds(const std::vector<bool>& active);

    void land();
    void lift();
    /// Goes to where it stands from now on.
    void goHome(Vec2 foot, double stature, double seconds);
    /// Fades away upwards, then goes.
    void leave();

private:
    void breathe();
    void settle();
    /// Marks stand at the hero's back.
    Vec2 behind(Vec2 way) const;

    int64_t heroId_;
    Looks looks_;
    Node* stature_;
    Sprite* figure_;
    ProgressBar* hp_ = nullptr;
    Node* bonds_ = nullptr;
    Node* hired_ = nullptr;
};
