#pragma once
#include "heroes/HeroPage.h"
class TrainPage : public HeroPage {
public:
    explicit TrainPage(const ShownHero& shown)
        : HeroPage(shown, {0, 0, 940, 440}) {}
};
