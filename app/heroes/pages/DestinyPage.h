#pragma once

#include "heroes/HeroPage.h"

class BitmapLabel;
class HeroStage;
class Label;
class ProgressBar;
class TouchButton;

/// Destiny stones fill the hero's destiny while the player holds the stone. Each level of it raises five
/// attributes.
class DestinyPage : public HeroPage {
public:
    explicit DestinyPage(const ShownHero& shown);
    void refresh() override;

private:
    void addStone();
    void hold();
    void tick();
    void letGo();
    void save();
    /// What the page has shown, when the server refuses it.
    void takeBack();
    void use();
    void celebrate(bool levelUp, int multiplier);
    /// From the copy on which the uses are made: the hero itself follows when the server has answered.
    void show();

    HeroTable used_;
    HeroStage* stage_;
    Node* board_;
    Node* levels_ = nullptr;
    TouchButton* stone_;
    BitmapLabel* stones_;
    ProgressBar* bar_;
    BitmapLabel* energy_;
    Handle<Node> critical_;
    Handle<Node> newLevel_; ///< the light that announces it, then the dialog
    TimerId holding_ = 0;
    int ticks_ = 0;
    bool saved_ = true; ///< false while what the stone has brought is still to be sent
};
