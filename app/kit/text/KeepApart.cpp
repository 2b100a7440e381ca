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

struct Box {
    Vec2 low, high;
    Box(const Transform& space, Rect rect)
        : low(space.apply({rect.x, rect.y}))
        , high(space.apply({rect.x + rect.width, rect.y + rect.height})) {}
};

/// A line of words, or a button, on the ground.
struct Thing {
    Node* words; ///< nothing for a button, which keeps its size
    Box box;
    double fixed; ///< what stays where it is when the words shrink
    double scale = 1;
};

/// Words that wrap, in their parent's space.
struct Paragraph {
    Label* words;
    Transform parent;
    Box plate;

    Box box() const { return {parent * words->toParent(), words->written()}; }
};

/// The share of its reach that is left to words which need so much, beside others: the longer ones give way.
double shareOf(double reach, double others, double room) {
    return std::max(room / 2, room - others) / std::max(reach, 1.0);
}

class Ground {
public:
    void look(Node* node, const Transform& parent, Box plate) {
        Transform space = parent * node->toParent();
        bool upright = space.b == 0 && space.c == 0 && space.a > 0 && space.d > 0;
        if (node->visible() && upright && !dynamic_cast<ListView*>(node)) add(node, space, parent, plate);
    }
    /// What stands on a node.
    void lookAbove(Node* node, const Transform& space, const Box& plate) {
        for (const Ref<Node>& child : node->children()) look(child.get(), space, plate);
    }

    void keepApart() {
        for (Thing& left : things_)
            for (Thing& right : things_) keepApart(left, right);
        for (const Thing& thing : things_)
            if (thing.words && thing.scale < 1)
                thing.words->setScale(thing.words->scaleX() * thing.scale, thing.words->scaleY() * thing.scale);
        for (const Paragraph& paragraph : paragraphs_) keepWithin(paragraph);
    }

private:
    void add(Node* node, const Transform& space, const Transform& parent, Box plate) {
        Size size = node->size();
        Box box(space, {0, 0, size.width, size.height});
        if (dynamic_cast<Button*>(node)) {
            double middle = (box.low.x + box.high.x) / 2;
            box.low.x = std::min(box.low.x + Rim, middle);
            box.high.x = std::max(box.high.x - Rim, middle);
            things_.push_back({nullptr, box, middle});
            return;
        }
        auto* label = dynamic_cast<Label*>(node);
        if (label && label->box().width > 0) {
            paragraphs_.push_back({label, parent, plate});
        } else if (label ? label->lineCount() == 1 : dynamic_cast<BitmapLabel*>(node) != nullptr) {
            // Letters leave the rims of their line free.
            double rim = (box.high.y - box.low.y) / 5;
            box.low.y += rim;
            box.high.y -= rim;
            things_.push_back({node, box, space.apply({size.width * node->anchor().x, 0}).x});
            keepOn(plate, things_.back());
        }
        bool isPlate = dynamic_cast<Sprite*>(node) || dynamic_cast<NinePatch*>(node);
        lookAbove(node, space, isPlate ? box : plate);
    }

    static void keepOn(const Box& plate, Thing& thing) {
        auto keep = [&thing](double reach, double room) {
            if (reach > room + 1 && room > Gap) thing.scale = std::min(thing.scale, (room - Gap) / reach);
        };
        keep(thing.box.high.x - thing.fixed, plate.high.x - thing.fixed);
        keep(thing.fixed - thing.box.low.x, thing.fixed - plate.low.x);
    }

    static void keepApart(Thing& left, Thing& right) {
        bool meet = left.fixed < right.fixed && left.box.high.x > right.box.low.x + 1 &&
                    left.box.low.y < right.box.high.y && right.box.low.y < left.box.high.y;
        if (!meet) return;
        double reach = left.box.high.x - left.fixed, back = right.fixed - right.box.low.x;
        double room = right.fixed - left.fixed - Gap;
        if (!left.words) room -= std::exchange(reach, 0);
        if (!right.words) room -= std::exchange(back, 0);
        if (room < Least * std::max(reach, back)) return;
        left.scale = std::min(left.scale, shareOf(reach, back, room));
        right.scale = std::min(right.scale, shareOf(back, reach, room));
    }

    /// In as many lines as before, or in more that are smaller.
    void keepWithin(const Paragraph& paragraph) const {
        constexpr double Step = 0.95, Smallest = 0.5;
        Label* words = paragraph.words;
        if (words->lineCount() < 2) return;
        Box start = paragraph.box();
        double middle = (start.low.y + start.high.y) / 2;
        double foot = paragraph.plate.low.y, head = paragraph.plate.high.y;
        auto leave = [&](const Box& other) {
            if (other.low.x > start.high.x || other.high.x < start.low.x) return;
            if (other.low.y > middle) head = std::min(head, other.low.y);
            if (other.high.y < middle) foot = std::max(foot, other.high.y);
        };
        for (const Thing& thing : things_) leave(thing.box);
        for (const Paragraph& other : paragraphs_)
            if (other.words != words) leave(other.box());
        auto fits = [&] {
            double rim = words->lineHeight() * words->scaleY() / 10;
            Box now = paragraph.box();
            return now.low.y + rim >= foot && now.high.y - rim <= head;
        };
        for (double scale = 1; scale > Smallest && !fits(); scale *= Step) {
            words->setBox({words->box().width / Step, words->box().height / Step});
            words->setScale(words->scaleX() * Step, words->scaleY() * Step);
        }
    }

    std::vector<Thing> things_;
    std::vector<Paragraph> paragraphs_;
};

} // namespace

void keepApart(Node* ground) {
    Ground all;
    all.lookAbove(ground, {}, {{}, {0, 0, ground->size().width, ground->size().height}});
    all.keepApart();
}
