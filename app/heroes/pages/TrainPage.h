#pragma once

#include "heroes/HeroPage.h"
#include "player/heroes/HeroBO.h"

#include <array>

class BitmapLabel;
class HeroStage;
class Label;
class ProgressBar;
class Sprite;

/// Pills train five attributes of the hero. A try may fail and even take something back; ingots make that
/// rarer.
class TrainPage : public HeroPage {
public:
    explicit TrainPage(const ShownHero& shown);
    void refresh() override;

private:
    struct Row {
        Label* total;
        Label* trained;
        ProgressBar* bar;
        BitmapLabel* pills;
    };
    void addModes();
    void addMode(int type);
    void addRow(int fosterId);
    void addPill(int fosterId);
    void choose(int type);

    void train(int fosterId);
    void send(int fosterId);
    void tell(int fosterId, const HeroBO::Trained& result);

    HeroStage* stage_;
    Node* board_;
    std::array<Sprite*, 3> modes_ = {};
    std::array<Row, 5> rows_ = {};
    Handle<Node> result_;
    int type_ = 1;
};
