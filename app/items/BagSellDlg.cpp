/*
 * Asks for a count in a CountBox and sells or uses that many. The purpose decides the upper limit,
 * whether a total or a hint is shown, and which request is sent. The box reports each new count to
 * showTotal, and in return the followed stock sets the box's limit, so a shrinking stock narrows
 * the choice or closes the dialog. After confirming, the dialog stays until the request's listener
 * runs.
 */
#include "items/BagSellDlg.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "gamedata/items/PropDM.h"
#include "items/CountBox.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/Toast.h"
#include "kit/icons/Awards.h"
#include "kit/icons/ItemSummary.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size Sheet = {400, 520};
constexpr double ResultRow = 116;

int limitOf(BagKind kind, int64_t id, BagSellDlg::Purpose purpose) {
    // Only using is capped; a sale may take all that is held.
    int held = static_cast<int>(BagBO::count(kind, id));
    return purpose == BagSellDlg::Use ? std::min(held, PropDM::PROP_SELL_BOX_MAX_NUM) : held;
}

} // namespace

BagSellDlg::BagSellDlg(BagKind kind, int64_t id, Purpose purpose)
    : BaseDialog("dlg_bg_1.png", {.size = Sheet})
    , kind_(kind)
    , id_(id)
    , purpose_(purpose)
    , counter_(bg()->add<CountBox>([this](int count) { showTotal(count); })) {
    double middle = Sheet.width / 2;
    auto* summary = place(bg()->add<ItemSummary>(kind, id), {34, Sheet.height - 34});
    if (purpose == Use) summary->hidePrice();
    Size box = {Sheet.width - 56, 96};
    auto* paper = place(bg()->add<NinePatch>(commonImage("info_bg_76.png"), box), {middle, 318});
    auto* words =
        paper->add<Label>(BagBO::getItemInfo(kind, id).desc, FONTS_SIZE_TINY, textColor("BagText", 19));
    words->setBox({box.width - 28, 0});
    place(words, {14, box.height / 2}, Left);
    place(counter_, {middle, 202});
    if (purpose == Sell)
        addTotal();
    else
        addLimitHint();
    // A night may leave less, and a sale whose answer was lost nothing.
    follow(
        this, [=] { return limitOf(kind, id, purpose); },
        [this](int limit) {
            // An empty stock has to end here, since CountBox would raise a limit of 0 to 1 and
            // offer an item that is gone.
            if (limit == 0) return startCloseDialog();
            // Selling 5 of 8 leaves 3; without this test the box could jump from 5 to 3 while the
            // dialog is closing.
            if (!closing()) counter_->setLimit(limit);
        });
    auto* button = bg()->add<MenuButton>(
        "btn_2", [this] { confirm(); }, text("BagText", purpose == Sell ? 1 : 30));
    place(button, {middle, 58});
    hasCloseButton();
    closeOutside();
}

void BagSellDlg::addTotal() {
    auto* caption = bg()->add<Label>(coloredText("BagText", 7), FONTS_SIZE_SMALL);
    place(caption, {46, ResultRow}, Left);
    total_ = place(bg()->add<Node>(), {56 + caption->size().width, ResultRow});
    // The box reports only changes and begins at 1, so the first total is drawn by hand.
    showTotal(1);
}

void BagSellDlg::showTotal(int count) {
    // The box reports here for both purposes, but total_ is made only for a sale and stays null
    // otherwise.
    if (!total_) return;
    total_->removeAllChildren();
    total_->addChild(createAwardLine(
        {{BAG_KIND_COIN, 0, BagBO::getBagsPrice({{kind_, id_, static_cast<double>(count)}})}}, Hue::Ink));
}

void BagSellDlg::addLimitHint() {
    constexpr int Most = PropDM::PROP_SELL_BOX_MAX_NUM;
    // With no more than the cap in stock, the stock itself is the limit and the hint would explain
    // nothing.
    if (BagBO::count(kind_, id_) <= Most) return;
    auto* hint = bg()->add<Label>(fill(text("BagText", 31), {Most}), FONTS_SIZE_TINY, textColor("BagText", 7));
    place(hint, {Sheet.width / 2, ResultRow}, Center);
}

void BagSellDlg::confirm() {
    int count = counter_->count();
    // Bound to this dialog, as it closes it. The sound goes with both purposes, the toast with a
    // sale alone.
    Listener<> done = {this, [this] {
                           ManagerSound::playSound("ui_sell_item");
                           if (purpose_ == Sell) Toast::show(text("BagText", 11));
                           startCloseDialog();
                       }};
    if (purpose_ == Sell)
        BagBO::asynSellItem({{kind_, id_, static_cast<double>(count)}}, done);
    else
        BagBO::asynUseItem(id_, count, done);
}
