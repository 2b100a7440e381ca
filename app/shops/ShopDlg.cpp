#include "shops/ShopDlg.h"

#include "engine/pictures/Label.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "tables/Texts.h"

namespace {

constexpr double Margin = 48;
constexpr double Foot = 78;

} // namespace

ShopDlg::ShopDlg(std::optional<ShopType> type, const ShopSlot& slot, Listener<> sold)
    : BaseDialog("dlg_bg_3.png")
    , type_(type)
    , slot_(slot)
    , sold_(std::move(sold)) {
    addItem();
    addPrice();
    hasCloseButton();
    closeOutside();
}

void ShopDlg::addItem() {
    const Award& goods = slot_.goods;
    ItemInfo info = BagBO::getItemInfo(goods.kind, goods.id);
    place(bg()->add<ItemView>(goods), {Margin + 60, 280});
    constexpr double Words = Margin + 136;
    place(bg()->add<Label>(info.name, FONTS_SIZE_MEDIUM, Hue::quality(info.quality)), {Words, 308}, Left);
    auto* owned = place(bg()->add<Label>("", FONTS_SIZE_SMALL, Hue::Muted), {Words, 266}, Left);
    follow(
        owned, [goods] { return BagBO::count(goods.kind, goods.id); },
        [owned](double count) {
            owned->setText(text("BagText", 32) + NumberHelper::grouped(count) + text("BagText", 33));
        });
    auto* about = place(bg()->add<Label>(info.desc, FONTS_SIZE_SMALL, Hue::Cream), {Margin, 208}, UpperLeft);
    about->setBox({bg()->size().width - 2 * Margin, 0});
}

void ShopDlg::addPrice() {
    auto* caption =
        place(bg()->add<Label>(text("BagText", 34), FONTS_SIZE_SMALL, Hue::Muted), {Margin, Foot}, Left);
    Ref<Node> price = createAwardLine({{slot_.currency, 0, slot_.price}});
    bg()->addChild(place(price.get(), {Margin + caption->size().width + 8, Foot}));
    // Some goods lie where they are paid for.
    keepFromFinger(place(bg()->add<MenuButton>(
                             "btn_2", [this] { buyBtnClicked(); }, text("ShopText", 1)),
                         {bg()->size().width - Margin - 84, Foot}));
}

void ShopDlg::buyBtnClicked() {
    auto done = [this] {
        sold_();
        startCloseDialog();
    };
    if (!type_) return done();
    ShopBO::Refusal why = ShopBO::whyNot(slot_);
    if (why == ShopBO::Refusal::TooDear && slot_.currency == BAG_KIND_COIN)
        return ManagerUI::addBuyCoinTipDialog();
    if (why != ShopBO::Refusal::None) return Toast::show(ShopBO::inWords(why, slot_));
    ShopBO::asynBuyInShop(*type_, slot_, {this, done});
}
