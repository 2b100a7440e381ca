#pragma once

#include "engine/world/Geometry.h"
#include "gamedata/heroes/Hero.h"

class Node;

/// A copy of one of the player's heroes that takes experience items at once. The hero itself grows when the
/// server confirms them.
class FedHero {
public:
    explicit FedHero(int64_t heroId);
    const HeroTable& hero() const { return hero_; }

    /// Why it takes nothing more, for the player to read; empty while it does.
    const std::string& refusal() const;
    /// Gives it one item; returns the levels gained.
    int feed(int64_t itemId);

private:
    HeroTable hero_;
};

/// The light over the head of a hero that has just been fed, and more of it for a new level. It shines on `on`,
/// since the head itself is drawn anew with each item.
void celebrateFeeding(Node* on, Vec2 head, bool newLevel);
