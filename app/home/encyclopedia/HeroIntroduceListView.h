#pragma once

#include "kit/lists/ListView.h"

struct HeroKind;

/// Every hero of the game, the player's own first. A tap tells its story.
class HeroIntroduceListView : public ListView {
public:
    explicit HeroIntroduceListView(Rect place);

private:
    void addHeading(const char* title);
    void addHeroes(const std::vector<const HeroKind*>& heroes);
};
