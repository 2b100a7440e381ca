#include "tests/shapes/Clashes.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Screen.h"
#include "kit/buttons/Button.h"
#include "kit/lists/ListView.h"
#include "tests/monkey/Eyes.h"

#include <algorithm>

namespace {

struct Box {
    double left, low, right, high;

    Box meet(const Box& other) const {
        return {std::max(left, other.left), std::max(low, other.low), std::min(right, other.right),
                std::min(high, other.high)};
    }
    bool seen() const { return right - left > 2 && high - low > 2; }
    bool covers(const Box& other, double rim = 0) const {
        return left - rim <= other.left && low - rim <= other.low && right + rim >= other.right &&
               high + rim >= other.high;
    }
    bool holdsMiddleOf(const Box& other) const {
        double x = (other.left + other.right) / 2, y = (other.low + other.high) / 2;
        return x > left && x < right && y > low && y < high;
    }
};

Box boxOf(const Node* node, Rect part) {
    Vec2 a = node->toScreen({part.x, part.y});
    Vec2 b = node->toScreen({part.x + part.width, part.y + part.height});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::max(a.x, b.x), std::max(a.y, b.y)};
}

Box boxOf(const Node* node) {
    return boxOf(node, {0, 0, node->size().width, node->size().height});
}

struct Seen {
    std::string words; ///< empty for a picture
    Box box;
    const Node* button; ///< on which it stands
};

class Look {
public:
    std::vector<std::string> clashes;

    /// In the order of drawing. Beyond `sight` nothing is seen, beyond `room` not even when a list is moved.
    void see(const Node* node, Box sight, Box room, const Node* plate, const Node* button) {
        if (!node->visible() || node->opacity() == 0) return;
        if (dynamic_cast<const Button*>(node)) button = node;
        if (auto* label = dynamic_cast<const Label*>(node)) {
            Rect written = label->written();
            double rim = label->lineHeight() / 5;
            written.y += rim;
            written.height -= 2 * rim;
            if (label->text().ends_with(' ')) written.width -= Font::width(" ", label->fontSize());
            read(label->text(), boxOf(node, written), sight, room, plate, button);
        }
        if (auto* digits = dynamic_cast<const BitmapLabel*>(node))
            read(digits->text(), boxOf(node), sight, room, plate, button);
        if (dynamic_cast<const Sprite*>(node) || dynamic_cast<const NinePatch*>(node)) {
            things_.push_back({"", boxOf(node).meet(sight), button});
            // Of an icon its caption may be wider.
            if (node->size().width > 60) plate = node;
        }
        if (auto* list = dynamic_cast<const ListView*>(node)) {
            Box box = boxOf(node);
            sight = sight.meet(box);
            plate = nullptr;
            room = list->direction() == ListView::DIRECTION_VERTICAL ? Box{box.left, -1e9, box.right, 1e9}
                                                                     : Box{-1e9, box.low, 1e9, box.high};
        }
        for (const Ref<Node>& child : node->children()) see(child.get(), sight, room, plate, button);
    }

    void compare() {
        for (size_t under = 0; under < things_.size(); ++under)
            for (size_t over = under + 1; over < things_.size(); ++over) compare(under, over);
    }

private:
    void read(const std::string& words, Box box, Box sight, Box room, const Node* plate, const Node* button) {
        Box seen = box.meet(sight);
        if (words.empty() || !seen.seen()) return;
        things_.push_back({words, seen, button});
        if (!room.covers(box, 2)) clashes.push_back(words + " is cut");
        if (plate && boxOf(plate).holdsMiddleOf(box) && !boxOf(plate).covers(box, 2))
            clashes.push_back(words + " runs out of the plate of " + Eyes::words(plate));
    }

    void compare(size_t under, size_t over) {
        const Seen &a = things_[under], &b = things_[over];
        bool bothWords = !a.words.empty() && !b.words.empty();
        // Of two buttons that lie over each other, others tell.
        bool atButton = a.words.empty() != b.words.empty() && (a.words.empty() ? a : b).button &&
                        !(a.words.empty() ? b : a).button;
        if (!bothWords && !atButton) return;
        Box met = a.box.meet(b.box);
        if (atButton) {
            // Their pictures have an empty rim.
            constexpr double Rim = 14;
            const Box& button = (a.words.empty() ? a : b).box;
            met = met.meet({button.left + Rim, button.low + Rim, button.right - Rim, button.high - Rim});
        }
        if (!met.seen()) return;
        auto hides = [&met](const Seen& each) { return each.words.empty() && each.box.covers(met); };
        auto first = things_.begin() + static_cast<ptrdiff_t>(under) + 1;
        auto last = things_.begin() + static_cast<ptrdiff_t>(over);
        if (std::any_of(first, last, hides)) return;
        auto name = [](const Seen& each) { return each.words.empty() ? Eyes::words(each.button) : each.words; };
        clashes.push_back(name(a) + " lies under " + name(b));
    }

    std::vector<Seen> things_;
};

} // namespace

std::vector<std::string> findClashes(const Node* screen) {
    Box all = {0, 0, Screen::size().width, Screen::size().height};
    Look look;
    look.see(screen, all, all, nullptr, nullptr);
    look.compare();
    return look.clashes;
}
