#pragma once

#include "engine/Node.h"
#include "gamedata/BagKind.h"

#include <functional>
#include <string_view>
#include <vector>

class ItemView;

/// What something is made of, on a sheet of paper: its parts, how many of each the player has, and what the
/// making costs. It follows the bag.
class RecipeSheet : public Node {
public:
    /// `opened` hears of a tap on a part.
    using Opened = std::function<void(const Award& part)>;
    RecipeSheet(Size size, std::string_view title, std::string_view costCaption, double coins, Opened opened);

    /// Whether the bag holds every part in full.
    bool complete() const;
    /// The last part of which there is too little.
    Node* lastShort() const;

protected:
    struct Part {
        Award need;
        ItemView* view;
        Node* count;
    };

    void addPart(const Award& need, Vec2 at, double scale);
    const std::vector<Part>& parts() const { return parts_; }
    void dropCallbacks() override;

private:
    void showCount(const Part& part);

    Opened opened_;
    std::vector<Part> parts_;
};
