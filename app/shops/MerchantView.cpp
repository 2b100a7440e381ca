#include "shops/MerchantView.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "player/BagBO.h"
#include "protocol/requests/ManagerRequest.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"

#include <utility>

namespace {

constexpr double FigureScale = 0.7;
constexpr Vec2 Figure = {88, 228};
constexpr double Foot = 66;

} // namespace

MerchantView::MerchantView(const Merchant& merchant)
    : UIView(merchant.name, merchant.background) {
    setTitle("image/title/ui/" + std::string(merchant.title) + ".png");
    auto* figure = place(getPanel()->add<Sprite>(commonImage(merchant.figure)), Figure);
    figure->setScale(FigureScale);
    // At the hands, where the wares are.
    addLoop(figure, {figure->size().width * 0.6, figure->size().height * 0.42}, merchant.glint);
    if (*merchant.clockPlate)
        place(getPanel()->add<Sprite>(commonImage(merchant.clockPlate)), {Shelf.x + 6, Foot}, Left);
    place(getPanel()->add<Sprite>(commonImage("icon_clock.png")), {Shelf.x + 26, Foot})->setScale(0.7);
    clock_ = place(getPanel()->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {Shelf.x + 54, Foot}, Left);
    ManagerSound::playSound(merchant.greeting);

    NotificationData::bindUpdate(this, ShopGoodsEvent, [this, type = merchant.type](const Value& news) {
        if (!type || news["type"] != *type) return;
        if (std::exchange(laidOut_, true) && news["same"].toBool()) return;
        sale_.goodsChanged();
        changeGoods();
    });
    // What new goods cost begins anew with the day, and after a lost answer only the server knows what was
    // bought. The black market's come with all that is loaded anew.
    if (merchant.type && merchant.type != ShopType::Black)
        NotificationData::bindUpdate(this, ReloadedEvent, [type = static_cast<int64_t>(*merchant.type)] {
            constexpr bool Mask = false;
            ManagerRequest::ask({}, {{"getShop", {type}}}, Mask);
        });
    ManagerTimer::addTickListener(this, [this, hour = merchant.hour, delay = merchant.delay](int64_t elapsed) {
        tick();
        constexpr int64_t Hour = 3600, Day = 24 * Hour;
        Clock::Date now = ManagerTimer::getDate();
        int64_t late = (now.hour - hour) * Hour + now.minute * 60 + now.second - delay;
        // The device may have slept past it.
        if ((late + Day) % Day < elapsed) load();
    });
}

void MerchantView::offerSale() {
    // When new goods come, the first offer may still lie open.
    if (offer_) return;
    std::vector<Award> useless = BagBO::getNoUsePropInBag();
    if (!useless.empty()) offer_ = Doors::open("ShowSomePropDlg", awardRecords(useless));
}
