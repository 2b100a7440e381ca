#pragma once

#include "gamedata/heroes/Hero.h"

#include <memory>
#include <string>

/// Whom the hero screen shows: one of the player's own heroes, as it is now, or another lord's, as it was told,
/// which can only be looked at.
class ShownHero {
public:
    struct Owner {
        int portrait = 0;
        int level = 0;
        std::string name;
    };
    explicit ShownHero(int64_t ownHeroId);
    ShownHero(HeroTable hero, Owner owner);

    /// For use at once: an answer may replace the record.
    const HeroTable& get() const;
    bool isOwn() const { return own_; }
    const Owner& owner() const { return owner_; }
    /// What all of its figures on the screen do, by the number of the movement.
    size_t& action() const { return *action_; }

private:
    HeroTable copy_;
    Owner owner_;
    bool own_;
    std::shared_ptr<size_t> action_ = std::make_shared<size_t>(0);
};
