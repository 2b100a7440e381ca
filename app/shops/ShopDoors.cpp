#include "shops/ShopDoors.h"

#include "shell/Doors.h"
#include "shops/ExchangeActionDlg.h"
#include "shops/ExchangeCoinDlg.h"
#include "shops/NewerShopView.h"
#include "shops/ShopTitleView.h"
#include "shops/ShopView.h"
#include "shops/VarietyShopView.h"
#include "shops/VipFrameView.h"

using Doors::maker;

namespace {

template<ShopType Type>
Ref<Node> shop(const Value&, const Doors::Answer&) {
    return make<ShopView>(Type);
}

Ref<Node> shopTitle(const Value& currency, const Doors::Answer&) {
    return make<ShopTitleView>(static_cast<BagKind>(currency.toInt32()));
}

/// {page: "vip"} for the privileges.
Ref<Node> vipFrame(const Value& data, const Doors::Answer&) {
    using Page = VipFrameView::Page;
    return make<VipFrameView>(data["page"] == "vip" ? Page::Privileges : Page::Offers);
}

} // namespace

void setShopDoors() {
    Doors::set("ExchangeCoinDlg", maker<ExchangeCoinDlg>());
    Doors::set("ExchangeActionDlg", maker<ExchangeActionDlg>());
    Doors::set("VarietyShopView", maker<VarietyShopView>());
    Doors::set("BlackShopView", shop<ShopType::Black>);
    Doors::set("NewerShopView", maker<NewerShopView>());
    Doors::set("TowerShopView", shop<ShopType::Tower>);
    Doors::set("GangShopView", shop<ShopType::Gang>);
    Doors::set("ArenaShopView", shop<ShopType::Arena>);
    Doors::set("ShopTitleView", shopTitle);
    Doors::set("VipFrameView", vipFrame);
}
