#pragma once

#include "engine/world/Node.h"
#include "heroes/ShownHero.h"

class Armature;

/// A hero in the light of its kingdom: a framed card with name and level above, the stars beneath, and the
/// figure between them, which walks and strikes when it is tapped. It is 410 wide and 440 high.
class HeroStage : public Node {
public:
    /// `grown` makes the figure larger, where nothing else stands on the card.
    explicit HeroStage(const ShownHero& shown, double grown = 1,
                       const std::string& card = "hero/hero_npc_bg.png");

    /// Name, level and stars as they are now; the figure does what the hero does on other pages.
    void refresh();
    /// For effects: it stands at the hero's feet.
    Node* feet() const { return feet_; }

    static constexpr Size Extent = {410, 440};

private:
    void addFigure(double scale);
    void act(size_t action);
    void playNext();

    ShownHero shown_;
    Node* plate_ = nullptr;
    Node* stars_ = nullptr;
    Node* feet_;
    Armature* figure_ = nullptr;
    size_t action_ = 0;
};

/// The hero's animated figure, waiting.
Ref<Armature> createHeroFigure(const HeroTable& hero);
