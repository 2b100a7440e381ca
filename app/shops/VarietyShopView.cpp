#include "shops/VarietyShopView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Hue.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/CardList.h"
#include "kit/text/CountdownLabel.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "shops/GoodsCard.h"
#include "tables/Texts.h"

namespace {

constexpr double TabHeight = 50;
constexpr double CardFoot = 118, CardScale = 0.96;

const std::string& words(int key) {
    return text("ShopText", key);
}

std::string leftTime(int64_t seconds) {
    return fill(words(42), {seconds > 0 ? ShopBO::convertSecondToHour(seconds) : words(48)});
}

/// It names the money that is paid.
std::string questionFor(const ShopSlot& slot) {
    const Award& goods = slot.goods;
    std::string name = BagBO::getItemInfo(goods.kind, goods.id).name + fill("*%d", {goods.count});
    if (slot.currency == BAG_KIND_INGOT) return fill(words(47), {slot.price, name});
    if (slot.currency == BAG_KIND_COIN) return fill(words(50), {slot.price, name});
    std::string money = BagBO::getItemInfo(slot.currency, 0).name;
    return fill(text("ShopText", "otherMoney"), {slot.price, money, name});
}

/// How often and how long it can be bought.
void addLimits(Node* goods, const ShopSlot& slot) {
    double middle = goods->size().width / 2;
    if (slot.limit > 0) {
        std::string left = fill(words(41), {std::max(0, slot.limit - slot.bought)});
        place(goods->add<Label>(left, FONTS_SIZE_TINY, Hue::Muted), {middle, 106}, Center);
    }
    if (auto left = slot.getLeftTime()) {
        auto* time = goods->add<CountdownLabel>(FONTS_SIZE_TINY, Hue::Good, leftTime);
        place(time, {middle, 84}, Center)->start(*left);
    }
}

void addBadges(Node* goods, const ShopSlot& slot) {
    Size size = goods->size();
    auto addBadge = [goods](const std::string& picture, Vec2 at) {
        return place(goods->add<Sprite>(commonImage(picture)), at);
    };
    if (slot.vip > 0)
        addBadge("achievement/v" + std::to_string(slot.vip) + ".png", {size.width / 2 + 38, size.height - 58});
    if (slot.hot) addBadge("hot.png", {size.width - 13, size.height - 10});
    if (slot.discount >= 100) return;
    auto* discount = addBadge("discountBg.png", {24, size.height - 56});
    std::string share = fill(words(43), {slot.discount / 10.0});
    place(discount->add<Label>(share, slot.discount % 10 ? 14 : FONTS_SIZE_TINY), middleOf(discount), Center);
}

} // namespace

VarietyShopView::VarietyShopView()
    : MerchantView({"VarietyShopView",
                    "title_smsd",
                    "image/scene/bg_light_purple.png",
                    "npc_4.png",
                    "ui_npc_pusd",
                    {"ppp_mc", "ui_shop_zhakuopu", "ui_shop"},
                    ShopType::Variety,
                    GAME_UPDATE_TIME}) {
    std::vector<std::string> captions;
    for (int tab = 1; tab <= int(Tabs); ++tab) captions.push_back(textItem("ShopText", 40, tab));
    pages_ = getPanel()->add<MultiPageView>(
        Rect{Shelf.x, Shelf.y, Shelf.width, Shelf.height - TabHeight}, captions,
        [this](Node* page, size_t tab) { fillPage(page, tab); }, MultiPageView::VIEW_STYLE_SMALL);
    pages_->setPageIndex(0);
    clock()->setText(words(29));
    addTitleView();
    load();
    whenEnter([this] { offerSale(); });
}

void VarietyShopView::load() {
    // New goods are looked at from the first tab on.
    ShopBO::asynGetShop(ShopType::Variety, {this, [this] { pages_->setPageIndex(0); }});
}

void VarietyShopView::fillPage(Node* page, size_t tab) {
    auto* list = page->add<CardList<ShopSlot>>(
        Rect{0, 0, page->size().width, page->size().height}, 1, page->size().width / 4,
        [this](Node* card, const ShopSlot& slot) { addGoods(card, slot); }, GridList::DIRECTION_HORIZONTAL);
    list->addShades();
    list->createSlider();
    list->setEmptyText(words(51));
    lists_[tab] = list;
    if (!ShopBO::getSlots(ShopType::Variety).empty()) changeGoods();
}

void VarietyShopView::changeGoods() {
    for (size_t tab = 0; tab < Tabs; ++tab)
        if (lists_[tab]) lists_[tab]->fill(ShopBO::getDataByIndex(static_cast<int>(tab) + 1));
}

/// Under each tab that has it.
void VarietyShopView::showBought() {
    for (size_t tab = 0; tab < Tabs; ++tab)
        if (lists_[tab]) lists_[tab]->refill(ShopBO::getDataByIndex(static_cast<int>(tab) + 1));
}

void VarietyShopView::addGoods(Node* card, const ShopSlot& slot) {
    auto* goods = place(card->add<GoodsCard>(slot, CardFoot), middleOf(card));
    goods->setScale(CardScale);
    addLimits(goods, slot);
    addBadges(goods, slot);
    auto buy = [this, slot] { ask(slot); };
    place(goods->add<MenuButton>("btn_1", buy, words(1)), {goods->size().width / 2, 42});
}

void VarietyShopView::ask(const ShopSlot& slot) {
    sell(make<ConfirmDialog>(questionFor(slot), Listener<>{this, [this, slot] { buy(slot); }}));
}

void VarietyShopView::buy(const ShopSlot& slot) {
    ShopBO::Refusal why = ShopBO::whyNot(slot);
    if (why != ShopBO::Refusal::None) return Toast::show(ShopBO::inWords(why, slot));
    ShopBO::asynBuyInShop(ShopType::Variety, slot, {this, [this] { showBought(); }});
}
