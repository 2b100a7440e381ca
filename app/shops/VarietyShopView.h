#pragma once

#include "player/shops/ShopBO.h"
#include "shops/MerchantView.h"

#include <array>

class MultiPageView;
template<class T>
class CardList;

/// The variety shop: what is hot and four kinds of goods, some cheaper, some for a short time, some only so
/// often.
class VarietyShopView : public MerchantView {
public:
    VarietyShopView();

protected:
    void load() override;
    void changeGoods() override;

private:
    void fillPage(Node* page, size_t tab);
    void showBought();
    void addGoods(Node* card, const ShopSlot& slot);
    void ask(const ShopSlot& slot);
    void buy(const ShopSlot& slot);

    static constexpr size_t Tabs = 5;
    std::array<CardList<ShopSlot>*, Tabs> lists_ = {};
    MultiPageView* pages_;
};
