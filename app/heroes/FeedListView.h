#pragma once

#include "heroes/FedHero.h"
#include "kit/lists/GridList.h"

#include <map>
#include <optional>

class BitmapLabel;
class ExperienceBar;
class Label;

/// The player's heroes, two a row, to be fed with one kind of experience item: a tap gives one, holding gives
/// more and more. Nothing is sent; whoever shows the list sends `used()`.
class FeedListView : public GridList {
public:
    FeedListView(Rect place, int64_t itemId);

    /// How many items each hero has been given.
    const std::map<int64_t, int64_t>& used() const { return used_; }

private:
    struct Card {
        FedHero fed;
        Node* head;
        Label* level;
        Label* count;
        ExperienceBar* bar;
    };
    void draw(Node* place, size_t index);
    void showHero(Card& card);
    bool touch(size_t index, const Touch& touch);
    void hold(size_t index, Vec2 point);
    void tick();
    void letGo();
    void feedHeld();

    int64_t itemId_;
    std::vector<int64_t> heroes_;
    std::map<size_t, Card> cards_;
    std::map<int64_t, int64_t> used_;
    double stock_;

    std::optional<size_t> held_;
    Vec2 pressPoint_;
    TimerId holding_ = 0;
    int ticks_ = 0;
    int given_ = 0; ///< in this hold
    bool moved_ = false;
};
