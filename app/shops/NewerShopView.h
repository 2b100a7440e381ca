#pragma once

#include "player/shops/ShopBO.h"
#include "shops/MerchantView.h"

template<class T>
class CardList;

/// The shop in which the newbie guide teaches to buy. Nothing is paid there, and nothing comes of it but what
/// the guide gives.
class NewerShopView : public MerchantView {
public:
    NewerShopView();

private:
    void load() override {}
    void changeGoods() override {}
    void choose(const ShopSlot& slot);

    CardList<ShopSlot>* shelf_;
};
