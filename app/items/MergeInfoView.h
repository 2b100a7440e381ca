#pragma once

#include "engine/Node.h"
#include "gamedata/BagKind.h"

#include <functional>
#include <string_view>
#include <vector>

class ItemView;

/// How a material is merged, on a sheet of paper: from what, how much of that the player has, and for how many
/// coins. It follows the bag.
class MergeInfoView : public Node {
public:
    /// `opened` hears of a tap on a part.
    MergeInfoView(Size size, std::string_view title, int64_t metaId,
                  std::function<void(const Award& part)> opened = {});

    /// Whether the bag holds every part in full.
    bool getUpgrateFlag() const;
    /// Lets the parts fly into the material, then calls.
    void mergeSuccCallback(std::function<void()> ended = {});

protected:
    void dropCallbacks() override;

private:
    struct Part {
        Award need;
        ItemView* view;
        Node* count;
    };

    void addParts();
    void addPart(const Award& need, Vec2 at, double scale);
    void showCounts();

    int64_t metaId_;
    std::function<void(const Award&)> opened_;
    ItemView* target_ = nullptr;
    std::vector<Part> parts_;
};

/// "升级花费: 500" with its coin, orange when the player can't pay it. Its position is its middle.
Ref<Node> createCostLine(std::string_view caption, double coins);
