#include "items/ShowSomePropDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/Awards.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr double CardWidth = 148, Strip = 740;

} // namespace

ShowSomePropDlg::ShowSomePropDlg(const std::vector<Award>& items)
    : BaseDialog("dlg_bg_11.png")
    , items_(items) {
    setTitle("image/title/ui/title_sell.png");
    double middle = bg()->size().width / 2;
    place(bg()->add<Sprite>("image/title/dlg/title_buy_bag.png"), {middle, 430});

    double width = std::min(Strip, CardWidth * static_cast<double>(items_.size()));
    auto* list = bg()->add<CardList<Award>>(
        Rect{middle - width / 2, 206, width, 170}, 1, CardWidth,
        [](Node* card, const Award& item) {
            place(card->add<ItemView>(item), middleOf(card) + Vec2{0, 18});
            auto* name =
                card->add<Label>(BagBO::getItemInfo(item.kind, item.id).name, FONTS_SIZE_TINY, Hue::Cream);
            place(name, {CardWidth / 2, 24}, Center);
        },
        ListView::DIRECTION_HORIZONTAL);
    auto* caption = bg()->add<Label>(text("ShopText", 26), FONTS_SIZE_SMALL, Hue::Muted);
    auto* price = bg()->add<Node>();
    auto inBag = [this] {
        std::vector<Award> now = items_;
        for (Award& item : now) item.count = BagBO::count(item.kind, item.id);
        std::erase_if(now, [](const Award& item) { return item.count <= 0; });
        return now;
    };
    follow(this, inBag, [=, this](const std::vector<Award>& now) {
        // Sold, though the answer may have been lost.
        if (now.empty()) return startCloseDialog();
        items_ = now;
        list->refill(items_);
        Ref<Node> coins = createAwardLine({{BAG_KIND_COIN, 0, BagBO::getBagsPrice(items_)}}, Hue::Gold);
        double left = middle - (caption->size().width + 8 + coins->size().width) / 2;
        place(caption, {left, 166}, Left);
        price->removeAllChildren();
        price->addChild(place(coins.get(), {left + caption->size().width + 8, 166}));
    });

    place(bg()->add<MenuButton>(
              "btn_1", [this] { startCloseDialog(); }, text("ShopText", 28)),
          {middle - 130, 86});
    place(bg()->add<MenuButton>(
              "btn_2", [this] { okBtnClicked(); }, text("ShopText", 27)),
          {middle + 130, 86});
}

void ShowSomePropDlg::okBtnClicked() {
    BagBO::asynSellItem(items_, {});
}
