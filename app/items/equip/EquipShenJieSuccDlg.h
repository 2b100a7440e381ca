#pragma once

#include "gamedata/heroes/Hero.h"
#include "kit/dialogs/TriumphDlg.h"

/// Celebrates a hero's equipment that was promoted to its next quality, and the skill that comes with it.
class EquipShenJieSuccDlg : public TriumphDlg {
public:
    explicit EquipShenJieSuccDlg(const HeroTable& hero);

private:
    void tellSuits(Node* box, const HeroTable& before, const HeroTable& hero);
};
