#pragma once

#include "gamedata/battle/BattleMode.h"

#include <cstdint>
#include <functional>

class Node;

/// What can happen on a lineup screen.
enum FightEventKind : int {
    FightEventTapHeroListViewAtOffExchange = 1, ///< a hero was dropped on the list of the own heroes
    FightEventOnHeroOffInHeroListView = 2,
    FightEventOnHeroForFightInHeroListView = 3,
    FightEventStartOffExchangeFromFightView = 4, ///< a hero was picked up in the lineup
    FightEventExitOffExchangeFromFightView = 5,  ///< and put back
    FightEventHeroOffFromFightView = 6,          ///< has left the lineup
    FightEventOnExchangePosition = 7,
    FightEventTapHeroInCooperateInFightView = 8, ///< while the bonds are shown
    FightEventOnHeroOffInEmployListView = 10,    ///< the same two for the list of hired heroes
    FightEventOnHeroForFightInEmployListView = 11,
    FightEventTapHeroInRingInFightView = 13, ///< chosen for the next duel
};

struct FightEvent {
    FightEventKind kind;
    int64_t heroId = 0;
    bool hired = false;
    int slot = 0;        ///< 1 to 6: where the hero goes to, or stood
    int sourceIndex = 0; ///< of an exchange
    int dstIndex = 0;
};

/// The widgets of a lineup screen don't know one another: each tells here what happens on it, and hears what
/// happens on the others. A hero that is chosen for the fight gets its slot here.
namespace LineupRelay {

/// In which order they hear; of most news.
enum class Part { Screen, HeroList, EmployList, Lineup };
/// A widget hears as long as it is there.
void join(Part part, Node* widget, std::function<void(const FightEvent&)> listener);

/// What the lineup says of itself: the lowest open slot that is free; 0: none, or it is busy moving a hero.
struct Places {
    FormationPurpose purpose = HERO_FIGHT_FOR_NONE;
    std::function<int()> getFreePosition;
    std::function<void()> showNoFreePosition;
};
void setPlaces(Node* lineup, Places places);
/// Of the lineup that is shown; none when there isn't any.
FormationPurpose purpose();

/// A chosen hero goes into the slot that the event names, or else into a free one.
void tell(FightEvent event);

} // namespace LineupRelay
