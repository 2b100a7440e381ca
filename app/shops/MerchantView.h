#pragma once

#include "kit/Effect.h"
#include "kit/UIView.h"
#include "kit/dialogs/Sale.h"
#include "player/shops/ShopBO.h"

class Label;

/// The base of the shops: a merchant who greets the player, a shelf beside him, and new goods every day. What
/// he sells is opened by `sell`, and closes by itself when the goods change.
class MerchantView : public UIView {
public:
    struct Merchant {
        const char* name;  ///< of the screen
        const char* title; ///< of its picture
        const char* background;
        const char* figure;
        const char* greeting;
        EffectName glint;
        /// Absent where it is only played that something is bought.
        std::optional<ShopType> type;
        int hour;                    ///< when the new goods come
        int delay = 0;               ///< so many seconds later they are there for everyone
        const char* clockPlate = ""; ///< beneath the line that tells of the time
    };

protected:
    explicit MerchantView(const Merchant& merchant);

    /// Where the goods stand on the panel.
    static constexpr Rect Shelf = {196, 92, 762, 388};
    /// The line beneath the shelf that tells of the time.
    Label* clock() const { return clock_; }

    /// Asks for the goods. Called again when new ones come.
    virtual void load() = 0;
    /// There are other goods.
    virtual void changeGoods() = 0;
    /// Opens a dialog or a question that sells something.
    void sell(const Ref<Dialog>& dialog) { sale_.open(dialog); }
    /// Once a second.
    virtual void tick() {}

    /// Offers to buy what is good for nothing else.
    void offerSale();

private:
    Label* clock_;
    bool laidOut_ = false;
    Sale sale_;
    Handle<Node> offer_;
};
