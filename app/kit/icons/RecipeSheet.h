#pragma once

#include "engine/pictures/ColoredText.h"
#include "engine/world/Node.h"
#include "gamedata/items/BagKind.h"

#include <functional>
#include <string_view>
#include <vector>

class ItemView;

/// What something is made of, on a sheet of paper: its parts, and how many of each the player has. It follows
/// the bag. Derive from it to set out the parts.
class RecipeSheet : public Node {
public:
    /// Hears of a tap on a part; without it the parts tell about themselves.
    using Opened = std::function<void(const Award& part)>;
    RecipeSheet(Size size, const ColoredText& title, Opened opened = {});

    /// Whether the bag holds every part in full.
    bool complete() const;
    /// The last part of which there is too little.
    Node* lastShort() const;

protected:
    struct Part {
        Award need;
        ItemView* view;
    };

    /// "升级花费: 500" at the foot, orange when the player can't pay it.
    void addCost(std::string_view caption, double coins);
    /// What is made, above the lines that join its parts; gives the places of these.
    std::vector<Vec2> addTarget(Ref<Node> target, size_t parts);
    /// With a count of 0 it stands there without one.
    void addPart(const Award& need, Vec2 at, double scale = 0.6);
    const std::vector<Part>& parts() const { return parts_; }

private:
    Opened opened_;
    std::vector<Part> parts_;
};
