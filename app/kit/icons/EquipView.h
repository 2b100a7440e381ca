#pragma once

#include "engine/world/Node.h"
#include "gamedata/heroes/Hero.h"

/// One piece of a hero's equipment, or with slot 5 its divine weapon: the picture in the frame of its quality.
///
///     auto* piece = place(bed->add<EquipView>(hero, slot), middleOf(bed));
///     piece->showMarks();
///     piece->showArrow();
///
/// It is 119 units wide and high, and is scaled to its place.
class EquipView : public Node {
public:
    EquipView(const HeroTable& hero, int slot);

    /// How far it has grown within its quality, down its left edge.
    void showMarks();
    /// Leaves the empty frame, of a weapon that isn't forged yet.
    void removePicture();
    /// The arrow in its corner, when one of the player's own heroes can wear a better one.
    void showArrow();

private:
    int64_t heroId_;
    int slot_;
    int quality_;
    int level_;
    Node* picture_;
};

/// What a thing can become: green when the player can see to it now, yellow when something is still missing.
enum class Growth { None, Ready, Waiting };
Growth getEquipGrowth(int64_t heroId, int slot);
/// The picture of its arrow; nothing for none.
Ref<Node> createGrowthArrow(Growth growth);
/// The same, bobbing in the upper right corner of a picture.
void addGrowthArrow(Node* on, Growth growth);
