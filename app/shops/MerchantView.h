#pragma once

#include "kit/Effect.h"
#include "kit/UIView.h"

class Label;

/// The base of the shops: a merchant who greets the player, a shelf beside him, and new goods every day.
class MerchantView : public UIView {
public:
    struct Merchant {
        const char* name;  ///< of the screen
        const char* title; ///< of its picture
        const char* background;
        const char* figure;
        const char* greeting;
        EffectName glint;
        int hour;      ///< when the new goods come
        int delay = 0; ///< so many seconds later they are there for everyone
    };

protected:
    explicit MerchantView(const Merchant& merchant);

    /// Where the goods stand on the panel.
    static constexpr Rect Shelf = {196, 92, 762, 388};
    /// The line beneath the shelf that tells of the time.
    Label* clock() const { return clock_; }

    /// Asks for the goods and shows them. Called again when the new ones come.
    virtual void load() = 0;
    /// Once a second.
    virtual void tick() {}

    /// Offers to buy what is good for nothing else.
    void offerSale();

private:
    Label* clock_;
};
