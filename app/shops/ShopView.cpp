#include "shops/ShopView.h"

#include "engine/pictures/Label.h"
#include "engine/world/Action.h"
#include "kit/Follow.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/ConfirmDialog.h"
#include "kit/dialogs/Toast.h"
#include "kit/lists/CardList.h"
#include "player/BagBO.h"
#include "shell/ManagerTimer.h"
#include "shops/GoodsCard.h"
#include "shops/ShopDlg.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr size_t PerRow = 4;
constexpr double RowHeight = 200, CardScale = 0.96;
constexpr int NewGoods = 21; // o'clock
constexpr int Later = 5;     // seconds, when all have them

/// What differs from shop to shop; the numbers are those of "ShopText".
struct Differences {
    MerchantView::Merchant merchant;
    int question;
    int shortage;
};
constexpr const char *Gold = "image/scene/bg_light_gold.png", *Purple = "image/scene/bg_light_purple.png";
constexpr EffectName Stars = {"xingxingshanxxx11_mc", "ui_shop_heishi", "ui_shop"};
constexpr EffectName Glint = {"ppp_mc", "ui_shop_zhakuopu", "ui_shop"};
constexpr Differences Shops[] = {
    {{"BlackShopView", "title_zhp", Gold, "npc_6.png", "ui_npc_hssd", Stars, ShopType::Black, NewGoods, Later},
     13,
     11},
    {{"TowerShopView", "title_tower_shop", Purple, "npc_8.png", "ui_npc_sltsd", Glint, ShopType::Tower,
      NewGoods, Later},
     21,
     20},
    {{"GangShopView", "title_gonghui_shop", Purple, "npc_9.png", "ui_npc_tdfbsd", Glint, ShopType::Gang,
      NewGoods, Later},
     34,
     31},
    {{"ArenaShopView", "title_arena_shop", Purple, "npc_7.png", "ui_npc_ywcsd", Glint, ShopType::Arena,
      NewGoods, Later},
     33,
     32},
};

const Differences& of(ShopType type) {
    return *std::ranges::find_if(Shops, [type](const Differences& shop) { return shop.merchant.type == type; });
}

/// It stays until there are new goods, so that who has too little can come back to it.
class RefreshQuestion : public ConfirmDialog {
public:
    RefreshQuestion(ShopType type, double price)
        : ConfirmDialog(fill(text("ShopText", of(type).question), {price, ShopBO::getRefreshCount(type)}))
        , type_(type)
        , price_(price) {}

private:
    void onOk() override {
        if (BagBO::count(ShopBO::refreshCurrency(type_)) < price_)
            return Toast::show(text("ShopText", of(type_).shortage));
        ShopBO::asynRefreshShop(type_);
    }

    ShopType type_;
    double price_;
};

void cascadeOpacity(Node* node) {
    node->setCascadeOpacity(true);
    for (const Ref<Node>& child : node->children()) cascadeOpacity(child.get());
}

} // namespace

ShopView::ShopView(ShopType type)
    : MerchantView(of(type).merchant)
    , type_(type)
    , goods_(getPanel()->add<CardList<ShopSlot>>(
          Shelf, PerRow, RowHeight, [this](Node* card, const ShopSlot& slot) { addGoods(card, slot); })) {
    goods_->whenTapped([this](const ShopSlot& slot) { choose(slot); });
    goods_->addShades();
    goods_->createSlider();
    goods_->setEmptyText(text("ShopText", 51));
    place(getPanel()->add<MenuButton>(
              "btn_1", [this] { askRefresh(); }, text("ShopText", 2)),
          {880, 64});
    if (type == ShopType::Black) {
        addTitleView();
        follow(this, ShopBO::isBlackMarketOpen, [this](bool open) {
            if (!open && UIView::top(name()) == this) onReturnCallback();
        });
    } else {
        addShopTitleView(ShopBO::refreshCurrency(type));
    }
    tick();
    load();
}

void ShopView::load() {
    ShopBO::asynGetShop(type_, {this, [this] {
                                    if (type_ == ShopType::Black) offerSale();
                                }});
}

void ShopView::tick() {
    bool closes = type_ == ShopType::Black && !ShopBO::isBlackMarketOpenForGood();
    clock()->setText(closes ? text("ShopText", 5) + ManagerTimer::format(ShopBO::getBlackShopCd())
                            : fill(text("ShopText", 19), {NewGoods}));
}

/// The old ones fade before the new ones come.
void ShopView::changeGoods() {
    constexpr double Fading = 1;
    if (goods_->things().empty()) return showGoods();
    goods_->setTouchEnabled(false);
    goods_->stopAllActions();
    cascadeOpacity(goods_);
    goods_->run(sequence({fadeOut(Fading), call([this] {
                              goods_->setTouchEnabled(true);
                              showGoods();
                              cascadeOpacity(goods_);
                          }),
                          fadeIn(Fading)}));
}

void ShopView::showGoods() {
    dealing_ = true;
    goods_->fill(ShopBO::getSlots(type_));
    dealing_ = false;
}

void ShopView::addGoods(Node* card, const ShopSlot& slot) {
    auto* goods = place(card->add<GoodsCard>(slot), middleOf(card));
    goods->setScale(CardScale);
    if (!dealing_) return;
    goods->setScale(0.01);
    goods->run(
        sequence({delay(0.05 * static_cast<double>(slot.index)), scaleTo(0.25, CardScale, Ease::BackOut)}));
}

void ShopView::choose(const ShopSlot& slot) {
    if (slot.isSoldOut()) return Toast::show(text("ShopText", 10));
    sell(make<ShopDlg>(type_, slot, Listener<>{this, [this, slot] { showSold(slot); }}));
}

void ShopView::showSold(ShopSlot slot) {
    size_t place = goods_->placeOf(slot.index, &ShopSlot::index);
    Node* card = goods_->card(place);
    if (!card) return;
    ++slot.bought;
    goods_->note(place, slot);
    for (const Ref<Node>& child : card->children())
        if (auto* goods = dynamic_cast<GoodsCard*>(child.get())) return goods->sell();
}

void ShopView::askRefresh() {
    // Nothing is paid before the server has told what lies there, and how often it was changed today.
    if (goods_->things().empty()) return load();
    if (std::optional<double> price = ShopBO::refreshNeed(type_)) sell(make<RefreshQuestion>(type_, *price));
}
