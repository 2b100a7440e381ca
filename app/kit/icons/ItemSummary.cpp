/*
 * Shows an item's picture and name once, and beneath them lines with count and price that are
 * written anew whenever the count in the bag changes. The three states of priced_ decide on the
 * price line: absent, shown or hidden.
 */
#include "kit/icons/ItemSummary.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "kit/text/RichLabel.h"
#include "player/BagBO.h"
#include "shell/Global.h"
#include "tables/Texts.h"

namespace {

constexpr double Column = 114; // where the words begin

} // namespace

ItemSummary::ItemSummary(BagKind kind, int64_t id, std::optional<double> count)
    : kind_(kind)
    , id_(id)
    , count_(count) {
    setAnchor(UpperLeft);
    setSize(Extent);
    place(add<ItemView>(kind, id), {52, Extent.height / 2})->setScale(0.84);
    auto* name = add<Label>(BagBO::getItemInfo(kind, id).name, FONTS_SIZE_SMALL, Hue::Ink);
    fit(place(name, {Column, 88}, Left), Extent.width - Column);
    // The constructor writes no lines itself but leaves them to this callback. It ignores the
    // number it gets, since show reads the bag again.
    follow(
        this, [kind, id] { return BagBO::getItemInfo(kind, id).count; }, [this](double) { show(); });
}

void ItemSummary::showPrice() {
    priced_ = true;
    show();
}

void ItemSummary::hidePrice() {
    priced_ = false;
    show();
}

// Throws the old lines away and prints all of them again, so it may be called at any time.
void ItemSummary::show() {
    if (lines_) lines_->remove();
    lines_ = place(add<RichLabel>(), {Column, 56});
    ItemInfo info = BagBO::getItemInfo(kind_, id_);
    lines_->setSpaceY(27);
    lines_->print(coloredText("BagText", 3), FONTS_SIZE_TINY);
    // A count given to the constructor wins over the bag's, even when it is 0.
    lines_->print(" " + NumberHelper::grouped(count_.value_or(info.count)) + " ", FONTS_SIZE_SMALL, Hue::Seal);
    lines_->println(coloredText("BagText", 4), FONTS_SIZE_TINY);
    // Without a wish from outside, a price of 0 ends the text here.
    if (!priced_.value_or(info.price > 0)) return;
    lines_->print(coloredText("BagText", 5), FONTS_SIZE_TINY);
    lines_->setSpaceX(6);
    Ref<Node> coin = make<Sprite>(commonImage("icon_coin.png"));
    coin->setScale(0.72);
    lines_->addIcon(coin);
    lines_->println(" " + NumberHelper::grouped(info.price), FONTS_SIZE_SMALL, Hue::Ink);
}
