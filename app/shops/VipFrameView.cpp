#include "shops/VipFrameView.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/VipDM.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/ProgressBar.h"
#include "kit/buttons/MenuButton.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shops/RechargeView.h"
#include "shops/VipView.h"
#include "tables/Texts.h"

namespace {

constexpr double HeaderY = 466;
constexpr Rect Below = {42, 40, 916, 388};

} // namespace

VipFrameView::VipFrameView(Page page)
    : UIView("VipFrameView") {
    addTitleView();
    addHeader();
    turn(page);
}

void VipFrameView::addHeader() {
    auto* vip = place(getPanel()->add<Sprite>(commonImage("icon_vip.png")), {110, HeaderY});
    vip->setScale(1.3);
    level_ = place(vip->add<BitmapLabel>(numberFont(15)), {64, 17}, Center);
    bar_ = place(getPanel()->add<ProgressBar>("bar_10.png", "bar_bg_10.png"), {340, HeaderY});
    next_ = place(getPanel()->add<Label>("", FONTS_SIZE_SMALL, Hue::Cream), {510, HeaderY}, Left);
    toggle_ = place(getPanel()->add<MenuButton>(
                        "btn_1", [this] { turn(page_ == Page::Offers ? Page::Privileges : Page::Offers); }),
                    {880, HeaderY - 4});
    follow(
        this, [] { return std::pair(session<Lord>().vip, VipDM::getTotalTopup()); },
        [this](const auto& now) { showLevel(now.first, now.second); });
}

void VipFrameView::showLevel(int vip, double total) {
    bool highest = vip >= VipDM::getMaxVipLevel();
    double threshold = VipDM::getVipTopupByVipLevel(highest ? vip : vip + 1);
    level_->setText(std::to_string(vip));
    bar_->setPercent(total / threshold);
    bar_->setText(fill("%d/%d", {total, threshold}));
    auto words = [](int number) { return textItem("VipText", "nextVipLableStrs", number); };
    next_->setText(words(1) + fill("VIP%d", {vip + 1}) + words(2) + fill("%d", {threshold - total}) + words(3));
    next_->setVisible(!highest);
}

void VipFrameView::turn(Page page) {
    page_ = page;
    if (shown_) shown_->remove();
    bool offers = page == Page::Offers;
    Size size = {Below.width, Below.height};
    Ref<Node> next = offers ? Ref<Node>(make<RechargeView>(size)) : Ref<Node>(make<VipView>(size));
    getPanel()->addChild(place(next.get(), {Below.x, Below.y}));
    shown_ = next.get();
    toggle_->setLabel(textItem("VipText", "btnText", offers ? 1 : 2));
}
