#pragma once

#include "heroes/HeroPage.h"

class BitmapLabel;
class Button;
class HeroCard;
class ProgressBar;

/// Ten steps lead the hero from one star to the next. Each costs souls of the hero, and coins.
class StarPage : public HeroPage {
public:
    /// The hero's card beside it shows a new star when the eye should find it there, then what it is worth.
    StarPage(const ShownHero& shown, HeroCard* card);
    void refresh() override;

private:
    void addSouls();
    void showSteps();
    void showSouls();
    void promote(bool allAtOnce);
    void pay(int steps, double coins);

    /// The new steps fly to their places; then a dialog tells what they have brought.
    void celebrate(const HeroTable& before, int steps);
    void letStarsFly(const HeroTable& before, int steps);
    void finish(const HeroTable& before);
    void tellResult(const HeroTable& before);

    HeroCard* card_;
    Node* arch_;
    Node* steps_;
    Handle<Node> flying_;
    std::vector<Button*> buttons_;
    ProgressBar* soulBar_ = nullptr;
    BitmapLabel* soulCount_ = nullptr;
    Node* full_ = nullptr;
    Button* addSouls_ = nullptr;
    /// As it is shown: a new one counts once it has risen.
    int star_ = 0;
};
