#include "kit/TitleView.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/TouchButton.h"
#include "kit/text/NumberHelper.h"
#include "player/UserInfo.h"
#include "shell/Doors.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>
#include <utility>

namespace {

constexpr Size Whole = {636, 44};
constexpr double CoinWidth = 223, IngotWidth = 208, PowerWidth = 208;
constexpr double NumberStart = 48;
constexpr double PlusRoom = 46;
constexpr double NumberScale = 0.9;
constexpr int FullDigits = 13;
constexpr int Digits = 14;

/// A plate with an icon, a number after it and a way to more at its end. Gives back the number.
BitmapLabel* addPlate(Node* bar, double left, double width, const char* icon, void (*more)()) {
    auto* plate = bar->add<NinePatch>(commonImage("info_bg_17.png"), Size{width, 42});
    place(plate, {left, Whole.height / 2}, Left);
    double middle = plate->size().height / 2;
    place(plate->add<Sprite>(commonImage(icon)), {22, middle});
    place(plate->add<MenuButton>("btn_add_3", more), {width - PlusRoom / 2, middle});
    auto* number = place(plate->add<BitmapLabel>(numberFont(Digits)), {NumberStart, middle}, Left);
    number->setScale(NumberScale);
    return number;
}

/// Riches grow, their plate doesn't.
void write(BitmapLabel* number, double amount) {
    number->setText(NumberHelper::grouped(amount));
    fit(number, number->parent()->size().width - NumberStart - PlusRoom, NumberScale);
}

} // namespace

TitleView::TitleView() {
    setAnchor(Center);
    setSize(Whole);
    coin_ = addPlate(this, 0, CoinWidth, "icon_coin.png", [] { Doors::open("ExchangeCoinDlg"); });
    ingot_ = addPlate(this, CoinWidth, IngotWidth, "icon_ingot.png",
                      [] { UIDirector::pushUI(Doors::make("VipFrameView"), UIDirector::UI_LEVEL_MIN, true); });
    power_ = addPlate(this, Whole.width - PowerWidth, PowerWidth, "icon_action.png",
                      [] { Doors::open("ExchangeActionDlg"); });
    Node* plate = power_->parent();
    maxPower_ = place(plate->add<BitmapLabel>(numberFont(Digits)), {0, power_->position().y}, Left);
    maxPower_->setScale(NumberScale);

    auto unseen = make<Node>();
    unseen->setSize({PowerWidth - PlusRoom, Whole.height});
    auto* held = place(plate->add<TouchButton>(unseen), {0, 0}, LowerLeft);
    held->setSound("");
    held->whenPressed([](Vec2) {
        ManagerSound::playNormalButtonSound();
        ManagerUI::addPowerDetailView();
    });
    held->whenReleased([](Vec2) { ManagerUI::deletePowerDetailView(); });

    follow(
        this, [] { return session<Lord>().coin; }, [this](double coins) { write(coin_, coins); });
    follow(
        this, [] { return session<Lord>().ingot; }, [this](double ingots) { write(ingot_, ingots); });
    auto power = [] {
        return std::pair(UserInfo::getPower(), LordDM::getLevelMaxPower(session<Lord>().level));
    };
    follow(this, power, [this](const auto& now) { showPower(now.first, now.second); });
}

void TitleView::showPower(int64_t power, int64_t most) {
    power_->setFont(numberFont(power >= most ? FullDigits : Digits));
    power_->setText(std::to_string(power));
    maxPower_->setText(fill("/%d", {most}));
    double room = PowerWidth - NumberStart - PlusRoom;
    double scale = std::min(NumberScale, room / (power_->size().width + maxPower_->size().width));
    for (BitmapLabel* number : {power_, maxPower_}) number->setScale(scale);
    maxPower_->setPosition(power_->position().x + power_->size().width * scale, power_->position().y);
}
