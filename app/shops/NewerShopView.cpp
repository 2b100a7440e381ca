#include "shops/NewerShopView.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/CardList.h"
#include "shops/GoodsCard.h"
#include "shops/ShopDlg.h"
#include "tables/Texts.h"

namespace {

constexpr size_t PerRow = 4;
constexpr double RowHeight = 200, CardScale = 0.96;
constexpr double Price = 200;
constexpr int64_t Horsehair = 49, Hemp = 23, Hide = 20, Steel = 5;
constexpr int64_t Materials[] = {Horsehair, Hemp, Hide, Steel, Steel, Steel, Steel, Steel};

std::vector<ShopSlot> stock() {
    std::vector<ShopSlot> goods;
    for (int64_t id : Materials)
        goods.push_back(
            {.index = static_cast<int64_t>(goods.size()), .goods = {BAG_KIND_CAILIAO, id, 1}, .price = Price});
    return goods;
}

} // namespace

NewerShopView::NewerShopView()
    : MerchantView({"NewerShopView",
                    "title_zhp",
                    "image/scene/bg_light_purple.png",
                    "npc_6.png",
                    "ui_npc_hssd",
                    {"xingxingshanxxx11_mc", "ui_shop_heishi", "ui_shop"},
                    {},
                    0,
                    0,
                    "info_bg_88.png"})
    , shelf_(
          getPanel()->add<CardList<ShopSlot>>(Shelf, PerRow, RowHeight, [](Node* card, const ShopSlot& slot) {
              place(card->add<GoodsCard>(slot), middleOf(card))->setScale(CardScale);
          })) {
    addTitleView();
    clock()->setText(text("ShopText", 29));
    clock()->setColor(textColor("ShopText", 3));
    shelf_->whenTapped([this](const ShopSlot& slot) { choose(slot); });
    shelf_->addShades();
    shelf_->createSlider();
    shelf_->fill(stock());
}

void NewerShopView::choose(const ShopSlot& slot) {
    if (slot.isSoldOut()) return Toast::show(text("ShopText", 10));
    auto sold = [this, bought = slot]() mutable {
        bought.bought = 1;
        shelf_->change(static_cast<size_t>(bought.index), bought);
    };
    sell(make<ShopDlg>(ShopDlg::Practice, slot, Listener<>{this, sold}));
}
