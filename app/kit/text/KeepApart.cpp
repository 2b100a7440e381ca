#include "kit/text/KeepApart.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/buttons/Button.h"
#include "kit/lists/ListView.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace {

/// Between words that would have met.
constexpr double Gap = 8;
/// Pictures of buttons have an empty rim.
constexpr double Rim = 14;
/// What lies over other words on purpose isn't moved away from them.
constexpr double Least = 0.2;

/// Words or a button on the ground, in the ground's own space.
struct Thing {
    Node* words; ///< nothing for a button, which keeps its size
    Vec2 low, high;
    double fixed; ///< what stays where it is when the words shrink
    double scale = 1;
};

struct Plate {
    double left, right;
};

/// The share of its reach that is left to words which need so much, beside others: the longer ones give way.
double shareOf(double reach, double others, double room) {
    return std::max(room / 2, room - others) / std::max(reach, 1.0);
}

class Ground {
public:
    void look(Node* node, const Transform& space, Plate plate) {
        bool upright = space.b == 0 && space.c == 0 && space.a > 0 && space.d > 0;
        if (!node->visible() || !upright || dynamic_cast<ListView*>(node)) return;
        Size size = node->size();
        Vec2 low = space.apply({0, 0}), high = space.apply({size.width, size.height});
        if (dynamic_cast<Button*>(node)) {
            double middle = (low.x + high.x) / 2;
            low.x = std::min(low.x + Rim, middle);
            high.x = std::max(high.x - Rim, middle);
            things_.push_back({nullptr, low, high, middle});
            return;
        }
        if (isLine(node)) {
            // Letters leave the rims of their line free.
            double rim = (high.y - low.y) / 5;
            double fixed = space.apply({size.width * node->anchor().x, 0}).x;
            things_.push_back({node, {low.x, low.y + rim}, {high.x, high.y - rim}, fixed});
            keepOn(plate, things_.back());
        }
        if (dynamic_cast<Sprite*>(node) || dynamic_cast<NinePatch*>(node)) plate = {low.x, high.x};
        for (const Ref<Node>& child : node->children()) look(child.get(), space * child->toParent(), plate);
    }

    void keepApart() {
        for (Thing& left : things_)
            for (Thing& right : things_) keepApart(left, right);
        for (const Thing& thing : things_)
            if (thing.words && thing.scale < 1)
                thing.words->setScale(thing.words->scaleX() * thing.scale, thing.words->scaleY() * thing.scale);
    }

private:
    static bool isLine(const Node* node) {
        auto* label = dynamic_cast<const Label*>(node);
        if (!label) return dynamic_cast<const BitmapLabel*>(node) != nullptr;
        return label->lineCount() == 1 && !label->wraps();
    }

    static void keepOn(Plate plate, Thing& thing) {
        auto keep = [&thing](double reach, double room) {
            if (reach > room + 1 && room > Gap) thing.scale = std::min(thing.scale, (room - Gap) / reach);
        };
        keep(thing.high.x - thing.fixed, plate.right - thing.fixed);
        keep(thing.fixed - thing.low.x, thing.fixed - plate.left);
    }

    static void keepApart(Thing& left, Thing& right) {
        bool meet = left.fixed < right.fixed && left.high.x > right.low.x + 1 && left.low.y < right.high.y &&
                    right.low.y < left.high.y;
        if (!meet) return;
        double reach = left.high.x - left.fixed, back = right.fixed - right.low.x;
        double room = right.fixed - left.fixed - Gap;
        if (!left.words) room -= std::exchange(reach, 0);
        if (!right.words) room -= std::exchange(back, 0);
        if (room < Least * std::max(reach, back)) return;
        left.scale = std::min(left.scale, shareOf(reach, back, room));
        right.scale = std::min(right.scale, shareOf(back, reach, room));
    }

    std::vector<Thing> things_;
};

} // namespace

void keepApart(Node* ground) {
    Ground all;
    all.look(ground, {}, {0, ground->size().width});
    all.keepApart();
}
