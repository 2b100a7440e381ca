#pragma once

#include "heroes/FedHero.h"
#include "kit/lists/CardList.h"

#include <map>
#include <optional>

class BitmapLabel;
class ExperienceBar;
class Label;

/// The player's heroes, two a row, to be fed with one kind of experience item: a tap gives one, holding gives
/// more and more. Nothing is sent; whoever shows the list sends `used()`.
class FeedListView : public CardList<int64_t> {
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
    void draw(Node* place, int64_t heroId);
    void showHero(Card& card);
    bool touch(int64_t heroId, const Touch& touch);
    void hold(int64_t heroId, Vec2 point);
    void tick();
    void letGo();
    void feedHeld();

    int64_t itemId_;
    std::map<int64_t, Card> cards_; ///< by hero
    std::map<int64_t, int64_t> used_;
    double stock_;

    std::optional<int64_t> held_;
    Vec2 pressPoint_;
    TimerId holding_ = 0;
    int ticks_ = 0;
    int given_ = 0; ///< in this hold
    bool moved_ = false;
};
