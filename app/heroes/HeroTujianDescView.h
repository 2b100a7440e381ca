#pragma once

#include "engine/world/Node.h"
#include "gamedata/heroes/Hero.h"

/// Describes a hero on a page of a catalogue: the portrait, and a button to all that the hero can do. A tap on
/// it raises the event "onTapAttributeBtn".
class HeroTujianDescView : public Node {
public:
    HeroTujianDescView(const HeroTable& hero, Size area);
};
