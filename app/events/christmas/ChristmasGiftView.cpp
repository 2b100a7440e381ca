#include "events/christmas/ChristmasGiftView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/ItemView.h"
#include "player/events/ChristmasBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr size_t Gifts = 3;
constexpr Size Card = {246, 322};

const std::string& words(int key) {
    return text("FundText", key);
}

} // namespace

ChristmasGiftView::ChristmasGiftView() {
    setSize(Extent);
    place(add<Sprite>(commonImage("activity/christmas_desc_1.png")), {Extent.width / 2, Extent.height}, Top);
    content_ = add<Node>();
    auto now = [] { return std::pair(ChristmasBO::getCoupons(), ChristmasBO::getGifts()); };
    follow(this, now, [this](const auto&) { show(); });
}

void ChristmasGiftView::show() {
    content_->removeAllChildren();
    auto* coupons =
        content_->add<Label>(fill(words(26), {ChristmasBO::getCoupons()}), FONTS_SIZE_SMALL, Hue::Gold);
    coupons->setOutline(Hue::Edge, 1);
    place(coupons, {24, Extent.height - 80}, Left);
    for (size_t i = 0; i < Gifts && i < ChristmasBO::getGifts().size(); ++i) addGift(i);
}

void ChristmasGiftView::addGift(size_t index) {
    const ChristmasGift& gift = ChristmasBO::getGifts()[index];
    double x = Extent.width * (2 * static_cast<double>(index) + 1) / (2 * Gifts);
    auto* card = place(content_->add<NinePatch>(commonImage("info_bg_75.png"), Card), {x, 0}, Bottom);
    double middle = Card.width / 2;
    std::string picture = fill("activity/christmas_prize_%s.png", {index + 1});
    place(card->add<Sprite>(commonImage(picture)), {middle, 226})->setScale(0.8);
    auto write = [card, middle](const std::string& line, double y, Color color) {
        place(card->add<Label>(line, FONTS_SIZE_TINY, color), {middle, y}, Center);
    };
    write(fill(words(22), {gift.price}), 122, Hue::Gold);
    write(gift.limited ? fill(words(23), {gift.left}) : words(38), 96, Hue::Cream);
    auto buy = [id = gift.id] { ChristmasBO::asynBuyGift(id, {}); };
    place(card->add<MenuButton>("btn_2", buy, words(24)), {middle, 44});
}
