#pragma once

#include "engine/world/Node.h"
#include "gamedata/items/BagKind.h"

#include <functional>
#include <vector>

class Sprite;

/// What the enemies of a battle drop: chests, which the player taps or which are gathered in the end, and
/// coins. Who drops what is for the eyes only: what the player gets is settled by the server.
class MagicFindView : public Node {
public:
    /// `boxPlace` is where collected chests fly to.
    MagicFindView(std::vector<Award> drops, int enemies, double coins, Vec2 boxPlace);

    void whenBoxComes(std::function<void()> callback) { boxComes_ = std::move(callback); }
    void whenCoinsCome(std::function<void(double coins)> callback) { coinsCome_ = std::move(callback); }

    /// An enemy falls there, on the screen. True when chests fall out.
    bool showMF(Vec2 from);
    /// Gathers what lies on the field.
    void pickupAllRemainGoods();

private:
    struct Drop {
        Award award;
        int order = 0; ///< whose death drops it, counted from 1
        enum State { Hidden, Falling, Lying, Collected } state = Hidden;
        Node* box = nullptr;
        Node* shadow = nullptr;
    };

    void deal(int enemies);
    void fall(size_t index, Vec2 from);
    void land(Drop& drop, Vec2 place);
    bool touched(const Touch& touch);
    Drop* boxAt(Vec2 point);
    void collectByTap(Drop& drop);
    void collect(Drop& drop);
    void flyHome(Node* thing);
    void takeAway(Drop& drop);

    std::vector<Drop> drops_;
    int enemies_;
    double coins_;
    Vec2 boxPlace_;
    int deaths_ = 0;
    Drop* pressed_ = nullptr;
    std::function<void()> boxComes_;
    std::function<void(double coins)> coinsCome_;
};
