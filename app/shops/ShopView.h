#pragma once

#include "player/shops/ShopBO.h"
#include "shops/MerchantView.h"

template<class T>
class CardList;

/// A shop that sells each thing once and has new goods every evening, or at once for a price: the black market
/// and the merchants of the arena, the trials and the gangs.
class ShopView : public MerchantView {
public:
    explicit ShopView(ShopType type);

protected:
    void load() override;
    void changeGoods() override;
    void tick() override;

private:
    void showGoods();
    void addGoods(Node* card, const ShopSlot& slot);
    void choose(const ShopSlot& slot);
    void showSold(ShopSlot slot);
    void askRefresh();

    ShopType type_;
    CardList<ShopSlot>* goods_;
    /// New goods are laid out one after another.
    bool dealing_ = false;
};
