#pragma once

#include "gamedata/items/GemDM.h"
#include "kit/dialogs/PairDialog.h"

#include <array>
#include <optional>

class GemRecipeView;
class StockList;

/// Raises a gem, step by step: to its next star by cream, or to its next quality by swallowing two other gems,
/// too.
class GemUpgradeDlg : public PairDialog {
public:
    /// A gem that a hero wears, or one in the bag.
    GemUpgradeDlg(int64_t keyId, bool equiped);

private:
    bool isThere() const;
    /// Shows the gem's next step.
    void show();
    void showStar(const Gem& gem, const GemDM::Cost& cost);
    void showQuality(const Gem& gem, const GemDM::Cost& cost);
    void showFull(const Gem& gem);
    GemRecipeView* addRecipe(const Gem& gem, const GemDM::Cost& cost, size_t choices);
    void addButtons(const std::string& caption, std::function<void()> upgrade);

    /// Other gems of the bag that may be swallowed.
    std::vector<Award> findFeed(const Gem& gem) const;
    void addFeedSlot(GemRecipeView* recipe, size_t slot);
    void feed(const Award& gem);
    void takeBack(size_t slot);

    void upgradeStar(const GemDM::Cost& cost);
    void upgradeQuality(const GemDM::Cost& cost);
    void goOn(int64_t keyId, int toast);

    struct FeedSlot {
        Node* bed = nullptr;
        Node* view = nullptr;
        int64_t keyId = 0;
    };

    int64_t keyId_;
    bool equiped_;
    Node* leftPage_ = nullptr;
    Node* rightPage_ = nullptr;
    StockList* stock_ = nullptr;
    std::array<FeedSlot, 2> feed_;
};
