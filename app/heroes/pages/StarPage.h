#pragma once

#include "heroes/HeroPage.h"

#include <functional>

class BitmapLabel;
class Button;
class ProgressBar;

/// Ten steps lead the hero from one star to the next. Each costs souls of the hero, and coins.
class StarPage : public HeroPage {
public:
    /// `risen` is called when the eye should find the new star on the hero's card.
    StarPage(const ShownHero& shown, std::function<void()> risen);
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

    std::function<void()> risen_;
    Node* arch_;
    Node* steps_;
    Handle<Node> flying_;
    std::vector<Button*> buttons_;
    ProgressBar* soulBar_ = nullptr;
    BitmapLabel* soulCount_ = nullptr;
    Node* full_ = nullptr;
    Button* addSouls_ = nullptr;
};
