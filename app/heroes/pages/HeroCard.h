#pragma once

#include "heroes/HeroPage.h"

class BitmapLabel;
class HeroStage;

/// The hero itself, beside equipment, attributes and stars: on its stage, with experience, fight power and the
/// way to the next level.
class HeroCard : public HeroPage {
public:
    explicit HeroCard(const ShownHero& shown);
    void refresh() override;
    HeroStage* stage() const { return stage_; }

private:
    void addExperience();
    void addLevelUp();
    void addOwner();

    HeroStage* stage_;
    BitmapLabel* fightValue_;
};
