#pragma once

#include "engine/world/Node.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/heroes/Hero.h"

#include <array>

class Label;

/// One line about a hero of the player's lineup: its fight power, its kind, and which of its bonds help it.
class VsCooperateView : public Node {
public:
    explicit VsCooperateView(FormationPurpose purpose);

    int64_t getCurShowHero() const { return heroId_; }
    void showCooperate(const HeroTable& hero);
    void clear();

    /// It stays, or it shows itself for a moment whenever it has something new to tell.
    enum Status { VIEW_STATUS_SHOW = 1, VIEW_STATUS_OPACITY = 2 };
    void setStatus(Status status);

private:
    FormationPurpose purpose_;
    int64_t heroId_ = 0;
    Status status_ = VIEW_STATUS_OPACITY;
    Label* name_;
    Label* power_;
    Label* kind_;
    std::array<Label*, 4> bonds_;
};
