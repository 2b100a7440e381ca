#include "shops/ShopTitleView.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "shell/NotificationData.h"

namespace {

constexpr Size Extent = {200, 44};
constexpr int Digits = 14;

std::string_view eventOf(BagKind currency) {
    switch (currency) {
    case BAG_KIND_TOWER_COIN: return TowerCoinEvent;
    case BAG_KIND_PARTY_COIN: return PartyCoinEvent;
    default: return ArenaCoinEvent;
    }
}

} // namespace

ShopTitleView::ShopTitleView(BagKind currency) {
    setAnchor(Center);
    setSize(Extent);
    Vec2 middle = middleOf(this);
    place(add<NinePatch>(commonImage("info_bg_17.png"), Size{Extent.width, 42}), middle, Center);
    addChild(place(createItemSprite(currency).get(), {14, middle.y}));
    auto* number = place(add<BitmapLabel>(numberFont(Digits)), {42, middle.y}, Left);
    number->setScale(0.9);
    auto show = [number, currency] { number->setText(NumberHelper::grouped(BagBO::count(currency))); };
    NotificationData::bindUpdate(this, eventOf(currency), show);
    show();
}
