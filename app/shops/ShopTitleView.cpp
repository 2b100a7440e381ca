#include "shops/ShopTitleView.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"

namespace {

constexpr Size Extent = {200, 44};
constexpr int Digits = 14;

} // namespace

ShopTitleView::ShopTitleView(BagKind currency) {
    setAnchor(Center);
    setSize(Extent);
    Vec2 middle = middleOf(this);
    place(add<NinePatch>(commonImage("info_bg_17.png"), Size{Extent.width, 42}), middle, Center);
    addChild(place(createItemSprite(currency).get(), {14, middle.y}));
    auto* number = place(add<BitmapLabel>(numberFont(Digits)), {42, middle.y}, Left);
    number->setScale(0.9);
    follow(
        number, [currency] { return BagBO::count(currency); },
        [number](double held) { number->setText(NumberHelper::grouped(held)); });
}
