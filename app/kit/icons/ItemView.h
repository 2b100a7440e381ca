#pragma once

#include "engine/world/Node.h"
#include "gamedata/items/BagKind.h"

class BitmapLabel;
class Sprite;

/// An item in its frame: in bags, shops, recipes and rewards.
///
///     place(row->add<ItemView>(award), {60, 55});                 // a reward with its count
///     place(row->add<ItemView>(BAG_KIND_GEM, key), {60, 55});     // no count
///     place(row->add<ItemView>(kind, id), {60, 55})->showOwned(); // what the player holds
///
/// It is 119 units wide and high, and is scaled to its place.
class ItemView : public Node {
public:
    ItemView(BagKind kind, int64_t id);
    explicit ItemView(const Award& award);

    BagKind kind() const { return kind_; }
    int64_t id() const { return id_; }

    void setCount(double count);
    /// How many the player holds; of a piece also how many its merging takes, with a tick when there are
    /// enough. Call it again when that changes.
    void showOwned();
    /// Lets the count jump, so that its change is seen.
    void pulseCount();
    /// Tells more while it is pressed. Currencies have nothing to tell.
    void extendItemViewToShowTipInfo() { extendItemViewToShowTipInfo(this, kind_, id_); }
    /// The same for another picture of an item.
    static void extendItemViewToShowTipInfo(Node* picture, BagKind kind, int64_t id);
    /// For a gem that is shown without its stars.
    void deleteGemStar();

private:
    void build();
    void write(const std::string& count);

    BagKind kind_;
    int64_t id_;
    BitmapLabel* count_ = nullptr;
    Sprite* ready_ = nullptr;
    Node* stars_ = nullptr;
};

/// The bare picture of a currency or an item, for a line of text, a price or a title.
Ref<Sprite> createItemSprite(BagKind kind, int64_t id = 0);
