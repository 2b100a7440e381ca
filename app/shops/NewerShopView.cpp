#include "shops/NewerShopView.h"

#include "engine/pictures/Label.h"
#include "kit/Place.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/GridList.h"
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
    for (int64_t id : Materials) goods.push_back({.goods = {BAG_KIND_CAILIAO, id, 1}, .price = Price});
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
                    0})
    , goods_(stock())
    , shelf_(getPanel()->add<GridList>(Shelf, PerRow, RowHeight, [this](Node* card, size_t i) {
        place(card->add<GoodsCard>(goods_[i]), middleOf(card))->setScale(CardScale);
    })) {
    addTitleView();
    clock()->setText(text("ShopText", 29));
    shelf_->whenTapped([this](size_t i) { choose(i); });
    shelf_->addShades();
    shelf_->addSlider();
    shelf_->fill(goods_.size());
}

void NewerShopView::choose(size_t index) {
    if (goods_[index].isSoldOut()) return Toast::show(text("ShopText", 10));
    auto sold = [this, index] {
        goods_[index].bought = 1;
        shelf_->redraw(index);
    };
    make<ShopDlg>(ShopDlg::Practice, goods_[index], Listener<>{this, sold})->open();
}
