#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/dialogs/PairDialog.h"

#include <array>
#include <vector>

class MenuButton;
class MultiPageView;
class StockList;

/// Gives materials to the immortal: five of one quality for each conversion, one at a time or as many at once
/// as the immortal takes.
class GemConvertDlg : public PairDialog {
public:
    /// `seekAgain` is called when the player wants another immortal.
    explicit GemConvertDlg(std::function<void()> seekAgain);

private:
    static constexpr int PerConversion = 5;

    void addStocks();
    StockList* stockOf(int64_t materialId);
    /// The quality that is being gathered, or that of the page in sight.
    int quality() const;
    void choose(const Award& material);
    void putBack(std::vector<Award> materials);
    /// As the bag has them now, without what is gathered.
    void countStocks();

    Node* renewPanel();
    void showSingle();
    void showSlots();
    /// Points at what lies in the slots, when nothing more can join it.
    void pulseSlots();
    void fillSlots();
    void emptySlot(size_t slot);
    void convertOne();
    void clearSlots();

    void startSeveral();
    void showSeveral();
    void takeFromSeveral(const Award& material);
    void convertSeveral();

    double gathered() const;
    int wanted() const { return several_ ? together_ * PerConversion : PerConversion; }

    /// How many conversions the immortal makes at once.
    int together_;
    double success_;
    std::array<StockList*, 4> stocks_ = {};
    MultiPageView* pages_ = nullptr;
    Node* panel_ = nullptr;
    MenuButton* convert_ = nullptr;
    Node* content_ = nullptr;

    /// Materials in the five slots, 0 for an empty one.
    using Slots = std::array<int64_t, PerConversion>;
    Slots slots_ = {};
    /// As they were last shown.
    Slots seen_ = {};
    bool several_ = false;
    std::vector<Award> heap_;
};
