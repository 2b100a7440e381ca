#include "shops/RechargeView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "gamedata/TopUp.h"
#include "gamedata/VipDM.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/lists/CardList.h"
#include "player/shops/Recharge.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr size_t PerRow = 4;
constexpr double RowHeight = 194;
constexpr double Middle = 100; // of a card

std::string words(const char* entry, const char* part, double value) {
    return fill(textEntry("VipText", entry)[part].toText(), {value});
}

/// What comes with the ingots.
std::string gift(const RechargeOffer& offer) {
    if (!offer.monthCard) return offer.extraIngot > 0 ? words("card", "desp", offer.extraIngot) : "";
    bool active = VipDM::isBoughtMonthCard();
    return words("monthCard", active ? "hadDesp" : "notHadDesp",
                 static_cast<double>(VipDM::getMonthCardRemainDays()));
}

} // namespace

RechargeView::RechargeView(Size size) {
    setSize(size);
    auto* list = add<CardList<RechargeOffer>>(Rect{0, 0, size.width, size.height}, PerRow, RowHeight, addOffer);
    list->setMark(make<NinePatch>(commonImage("chose_bg_2.png"), Size{212, 202}, Rect{26, 27, 1, 1}));
    list->whenTapped(Recharge::pay);
    list->setSound("ui_buy_ingot");
    list->addShades();
    list->createSlider();
    auto tell = [] {
        return std::tuple(session<TopUp>().records, VipDM::isBoughtMonthCard(),
                          VipDM::getMonthCardRemainDays());
    };
    follow(this, tell, [list](const auto&) { list->refill(VipDM::getRechargeListData()); });
}

void RechargeView::addOffer(Node* card, const RechargeOffer& offer) {
    auto* frame = place(card->add<Sprite>(commonImage(offer.monthCard ? "info_bg_43.png" : "info_bg_44.png")),
                        middleOf(card));
    std::string title = words(offer.monthCard ? "monthCard" : "card", "title", offer.ingot);
    place(frame->add<Label>(title, FONTS_SIZE_SMALL, Hue::Gold), {Middle, 166}, Center);
    auto* picture = place(frame->add<Sprite>(commonImage(offer.asset + ".png")), {Middle, 112});
    picture->setScale(0.7);
    // Above two lines of words.
    if (offer.monthCard) place(picture, {Middle, 120})->setScale(0.52);

    auto* bonus = frame->add<Label>(gift(offer), FONTS_SIZE_TINY, Hue::Good);
    if (offer.monthCard) bonus->setBox({164, 0});
    bonus->setAlign(Align::Center);
    place(bonus, {Middle, offer.monthCard ? 64.0 : 58.0}, Center);
    bonus->setOutline(Hue::Edge, 1);
    if (offer.limited && offer.extraIngot > 0)
        place(frame->add<Sprite>(commonImage("label_limit_buy.png")), {162, 86});
    place(frame->add<Label>(words("card", "moneyDesp", offer.price()), FONTS_SIZE_MEDIUM, Hue::Cream),
          {Middle, 24}, Center);

    std::string corner = offer.discount > 0 ? fill("vip/text_%s.png", {offer.discount / 10.0})
                         : offer.hot        ? "vip/text_recommend.png"
                                            : "";
    if (!corner.empty()) place(frame->add<Sprite>(commonImage(corner)), {40, 110});
}
