#pragma once
#include "heroes/HeroPage.h"
class DestinyPage : public HeroPage {
public:
    explicit DestinyPage(const ShownHero& shown)
        : HeroPage(shown, {0, 0, 940, 440}) {}
};
