#include "shops/ExchangeCoinDlg.h"

#include "engine/pictures/BitmapLabel.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "gamedata/Lord.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "protocol/requests/ShopRequests.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tables/Texts.h"

using IngotBuy::INFO_TYPE_COIN;

namespace {

constexpr double IngotX = 106, CoinX = 294;
constexpr double IconY = 292, AmountY = 210;

std::string criticalPicture(int multiple) {
    int shown = multiple >= 10 ? 10 : multiple >= 5 ? 5 : multiple >= 3 ? 3 : 2;
    return commonImage("exchange/bj_" + std::to_string(shown) + ".png");
}

} // namespace

ExchangeCoinDlg::ExchangeCoinDlg()
    : BaseDialog("dlg_bg_1.png") {
    // The question that leads here is answered where coins are paid for.
    whenEnter([this] { ManagerUI::outlastDoubleTap(this, ManagerUI::ToRead); });
    hasCloseButton();
    closeOutside();
    if (!IngotBuy::isKnown(INFO_TYPE_COIN)) return;
    double middle = bg()->size().width / 2;
    auto addLine = [this](std::string_view words, double size, Vec2 at, Color color) {
        return place(bg()->add<Label>(words, size, color), at, Center);
    };
    addLine(text("ExchangeText", 1), FONTS_SIZE_HUGE, {middle, 436}, textColor("ExchangeText", 1));
    addLine(text("ExchangeText", 3), FONTS_SIZE_SMALL, {middle, 392}, textColor("ExchangeText", 3));
    place(bg()->add<ItemView>(BAG_KIND_INGOT, 0), {IngotX, IconY});
    place(bg()->add<Sprite>(commonImage("arrow_4.png")), {middle, IconY});
    place(bg()->add<ItemView>(BAG_KIND_COIN, 0), {CoinX, IconY});
    price_ = addLine("", FONTS_SIZE_MEDIUM, {IngotX, AmountY}, Hue::Ink);
    coins_ = addLine("", FONTS_SIZE_MEDIUM, {CoinX, AmountY}, Hue::Ink);
    times_ = addLine("", FONTS_SIZE_SMALL, {middle, 158}, textColor("ExchangeText", 2));

    auto cancel = [this] { startCloseDialog(); };
    place(bg()->add<MenuButton>("btn_1", cancel, text("DialogText", 2)), {IngotX, 92});
    auto buy = [this] { this->buy(); };
    place(bg()->add<MenuButton>("btn_2", buy, text("DialogText", 1)), {CoinX - 14, 92});
    follow(
        this, [] { return IngotBuy::getInfo(INFO_TYPE_COIN); },
        [this](const IngotBuy::Info& next) { show(next); });
}

void ExchangeCoinDlg::show(const IngotBuy::Info& next) {
    offer_ = CostDM::coinOffer(next.buyCount).value_or(offer_);
    price_->setText(NumberHelper::grouped(offer_.ingotCost));
    coins_->setText(NumberHelper::grouped(offer_.coin));
    times_->setText(text("ExchangeText", 2) + std::to_string(next.times));
}

void ExchangeCoinDlg::buy() {
    if (celebrating_) return;
    if (IngotBuy::getInfo(INFO_TYPE_COIN).times <= 0) return Toast::show(text("ExchangeText", 10));
    if (offer_.ingotCost > session<Lord>().ingot) return Toast::show(text("ExchangeText", 9));
    auto bought = [this, expected = offer_.coin] {
        ManagerSound::playSound("ui_buy_coin");
        showGain(IngotBuy::getDelta(), expected);
    };
    ManagerRequest::requestIngotBuy({this, bought}, INFO_TYPE_COIN);
}

void ExchangeCoinDlg::showGain(double coins, double expected) {
    constexpr double Grow = 0.25, Rest = 0.2, CriticalRest = 0.45, Fade = 0.5;
    int multiple = expected > 0 ? static_cast<int>(std::min(coins / expected, 100.0)) : 1;
    celebrating_ = true;
    auto words = make<Sprite>(commonImage("label_get_coin.png"));
    auto number = make<BitmapLabel>(numberFont(4), NumberHelper::whole(coins));
    constexpr double Edge = 30, Gap = 8;
    Size band = {words->size().width + Gap + number->size().width + 2 * Edge, 52};
    auto* gain =
        place(bg()->add<NinePatch>(commonImage("info_bg.png"), band), {middleOf(bg()).x, IconY}, Center);
    gain->setCascadeOpacity(true);
    gain->addChild(place(words.get(), {Edge, band.height / 2}, Left));
    gain->addChild(place(number.get(), {band.width - Edge, band.height / 2}, Right));
    gain->setScale(2);
    auto shown = [this, multiple] {
        if (multiple >= 2) showCritical(multiple);
    };
    gain->run(
        sequence({scaleTo(Grow, 1.1, Ease::BackOut), call(shown), delay(multiple >= 2 ? CriticalRest : Rest),
                  fadeOut(Fade), call([this] { celebrating_ = false; }), removeSelf()}));
}

void ExchangeCoinDlg::showCritical(int multiple) {
    auto* badge = place(bg()->add<Sprite>(criticalPicture(multiple)), {middleOf(bg()).x, AmountY});
    badge->setScale(2.3);
    badge->run(sequence({scaleTo(0.15, 1), delay(0.3), fadeOut(0.5), removeSelf()}));
}
