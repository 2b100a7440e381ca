#pragma once

#include "kit/lists/MapPager.h"

class CombatView;

/// The chapters of the campaign as maps, as far as the player has come. It follows the campaign: a new stage,
/// new stars and opened chests show at once.
class CombatScrollView : public MapPager {
public:
    /// Told of each stage that the player taps.
    CombatScrollView(Size size, std::function<void(int64_t combatId)> chosen);

    /// Goes to a stage and marks it, without choosing it.
    void indicateCombat(int64_t combatId);

private:
    void build();
    void onCombatOpen();
    /// The map in sight.
    CombatView* chapter() const;

    std::function<void(int64_t)> chosen_;
};
