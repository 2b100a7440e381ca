#include "shops/GoodsCard.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ArmatureHelper.h"
#include "kit/icons/ItemView.h"
#include "player/BagBO.h"
#include "player/shops/ShopBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr Size Extent = {190, 194};
constexpr double Middle = Extent.width / 2;
constexpr double NameWidth = 166, HotNameWidth = 120, PriceWidth = 92;
constexpr double ItemScale = 0.9;
constexpr int PriceDigits = 8;

} // namespace

GoodsCard::GoodsCard(const ShopSlot& slot, double foot) {
    Size size = {Extent.width, Extent.height + foot};
    setSize(size);
    setAnchor(Center);
    // Its head and rim keep their size.
    place(add<NinePatch>(commonImage("info_bg_116.png"), size, Rect{70, 100, 50, 40}), middleOf(this));

    const Award& goods = slot.goods;
    std::string name = BagBO::getItemInfo(goods.kind, goods.id).name;
    auto* title = place(add<Label>(name, FONTS_SIZE_SMALL, Hue::Gold), {Middle, size.height - 24}, Center);
    fit(title, slot.hot ? HotNameWidth : NameWidth);
    auto* item = place(add<ItemView>(goods), {Middle, size.height - 98});
    item->setScale(ItemScale);
    item->extendItemViewToShowTipInfo();
    item_ = item;

    auto* plate = place(add<Sprite>(commonImage("info_bg_65.png")), {Middle, foot + 24});
    double middle = plate->size().height / 2;
    place(plate->add<Sprite>(createItemSprite(slot.currency)->frame()), {24, middle})->setScale(0.8);
    auto* price = plate->add<BitmapLabel>(numberFont(PriceDigits), fill("%s", {slot.price}));
    place(price, {plate->size().width - 18, middle}, Right);
    fit(price, PriceWidth);
    if (!slot.isSoldOut()) return;
    cover();
    place(add<Sprite>(commonImage("signet_bought.png")), item_->position())->setScale(1.1);
}

void GoodsCard::cover() {
    place(add<Sprite>(commonImage("info_bg_12.png")), item_->position())->setScale(ItemScale);
}

void GoodsCard::sell() {
    cover();
    // It holds its last moment, the stamp.
    auto stamp = ArmatureHelper::createEffect("shouqing_mc", "ui_shop_over", "ui_shop");
    addChild(place(stamp.get(), item_->position()));
    stamp->play();
}
