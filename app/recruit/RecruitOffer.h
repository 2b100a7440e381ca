#pragma once

#include "engine/pictures/ColoredText.h"
#include "engine/world/Node.h"
#include "player/shops/LotteryBO.h"

#include <functional>
#include <vector>

class Label;

/// What one kind of recruiting offers, written on a scroll: when the next draw is free, what the draws cost,
/// and what is promised with them. It follows the clock.
class RecruitOffer : public Node {
public:
    /// Told whether one or ten are to be drawn.
    using Draw = std::function<void(int times)>;
    RecruitOffer(LotteryBO::Kind kind, Draw draw);

    /// After some seconds the scroll pops up, and then the writing comes out on it.
    void appear(double wait);
    void vanish(double wait, std::function<void()> gone);

    /// Ten were drawn: their promise was kept and stands for the next ten.
    void keepPromise();

private:
    struct Terms {
        double cost = 0;
        bool waits = false;
        bool first = false; ///< of the single draws
        bool firstTen = false;
        bool kept = false; ///< the promise for ten
        int64_t weekHero = 0;
        std::vector<Award> todayHeroes = {};
        bool operator==(const Terms&) const = default;
    };
    Terms readTerms() const;
    void write(const Terms& terms);
    void writeHotHeroes(const Terms& terms);
    void showWait();
    void addPrice(double cost, double y);
    void addButton(int times, const ColoredText& words, double y);

    LotteryBO::Kind kind_;
    Draw draw_;
    bool kept_ = false;
    Node* writing_;
    Label* wait_ = nullptr;
};
