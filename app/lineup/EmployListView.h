#pragma once

#include "gamedata/heroes/HeroDM.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/lists/CardList.h"
#include "player/battle/Fight.h"

class HeroHead;

/// Heroes whom members of the gang lend for a battle: one of them can be hired for coins. Once that is done, it
/// shows the hired hero alone, to send it into the lineup or to call it back.
class EmployListView : public CardList<HeroDM::HireOffer> {
public:
    EmployListView(Fight game, Rect place);

private:
    /// Marks anew whether the hired hero stands in the lineup.
    void refresh();
    void drawOffer(Node* card, const HeroDM::HireOffer& offer);
    void drawHired(Node* card, const HeroTable& hero);
    void onTapHeroIcon(const HeroDM::HireOffer& offer);
    void hire(const HeroDM::HireOffer& offer);
    void onExit() override;

    const HeroTable* hiredHero() const;

    Fight game_;
    /// Nothing while there is none.
    HeroHead* hired_ = nullptr;
    Handle<ConfirmDialog> question_;
};
