/*
 * Sorts the bag into pages and tells about the chosen item on the sheet, with a button for what
 * can be done with it and, where allowed, one to sell it. deedFor alone decides what an item is
 * good for; the button's words, the line about pieces and the action all ask it, so they agree.
 * Depending on the deed, act opens a dialog, uses one item directly or leads to HeroView.
 */
#include "items/BagView.h"

#include "engine/pictures/Label.h"
#include "gamedata/Lord.h"
#include "gamedata/items/MetaDM.h"
#include "gamedata/items/PropDM.h"
#include "items/BagInfoDlg.h"
#include "items/BagSellDlg.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/ItemSummary.h"
#include "kit/icons/ItemView.h"
#include "kit/text/NumberHelper.h"
#include "player/BagBO.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr int SaleLevel = 11;

/// What the button beside an item does.
enum class Deed { Inform, Merge, FeedHero, UseSome, UseOne };
// A piece merges only if it is not isShenBing and MetaDM knows a merge for it. Other pieces, and
// all kinds but BAG_KIND_XIAOHAOPIN, are only told about; for that kind propType decides, and a
// type without a case is only told about too.
Deed deedFor(const Award& item) {
    if (item.kind == BAG_KIND_PIECE && !BagBO::getItemInfo(item.kind, item.id).isShenBing &&
        MetaDM::getPeiceMergeById(item.id))
        return Deed::Merge;
    if (item.kind != BAG_KIND_XIAOHAOPIN) return Deed::Inform;
    switch (PropDM::getPropData(item.id)["propType"].toInt()) {
    case PROP_TYPE_EXP_MEDIC: return Deed::FeedHero;
    case PROP_TYPE_PRIZE_BAG:
    case PROP_TYPE_SKILL_STONE:
    case PROP_TYPE_VIGOR: return Deed::UseSome;
    case PROP_TYPE_POWER_BAG: return Deed::UseOne;
    default: return Deed::Inform;
    }
}

const std::string& nameOf(Deed deed) {
    // The three deeds that use an item up share one caption.
    return text("BagText", deed == Deed::Inform ? 2 : deed == Deed::Merge ? 17 : 18);
}

/// Everything first, then each kind on a page of its own.
std::vector<std::vector<Award>> readBag() {
    std::vector<std::vector<Award>> pages(1);
    // This order must match the titles given in the constructor: page 0 is everything, and pages 1
    // to 4 are these kinds in turn.
    for (BagKind kind : {BAG_KIND_CAILIAO, BAG_KIND_YUANSHEN, BAG_KIND_XIAOHAOPIN, BAG_KIND_PIECE}) {
        std::vector<Award> items = BagBO::getBagsByKind(kind);
        // Done before the items are copied to page 0, so an invalid id is missing there as well as
        // on its own page.
        std::erase_if(items, [](const Award& item) {
            return item.kind == BAG_KIND_XIAOHAOPIN && item.id <= PROP_ID_INVALID;
        });
        // Copies, and must come before the move below, which hands the items over to their own
        // page.
        pages[0].insert(pages[0].end(), items.begin(), items.end());
        pages.push_back(std::move(items));
    }
    return pages;
}

} // namespace

BagView::BagView()
    : ItemPagesView("BagView",
                    {text("BagText", 12), text("BagText", 13), text("BagText", 14), text("BagText", 15),
                     text("BagText", 16)},
                    ItemPages::VIEW_STYLE_SMALL) {
    pages_->whenCounted([](ItemView* item) { item->showOwned(); });
    pages_->whenEmpty([](Node* middle, size_t) {
        place(middle->add<Label>(text("BagText", "empty"), FONTS_SIZE_SMALL, Hue::Muted), {}, Center);
    });
    // Passes the function rather than its result, so the view does the reading.
    showItems(readBag);
}

void BagView::tellAbout(const Award& item) {
    addSummary(item)->showPrice();
    if (deedFor(item) == Deed::Merge) {
        // Can be used without a test: deedFor answers Merge only after this same lookup has found
        // something.
        auto need = MetaDM::getPeiceMergeById(item.id);
        std::string share = NumberHelper::grouped(item.count) + "/" + NumberHelper::grouped(need->pieces);
        auto* caption = sheet_->add<Label>(text("BagText", 26), FONTS_SIZE_TINY, Hue::Brown);
        place(caption, {20, 112}, Left);
        // Exactly the needed number is enough: 30 of 30 already shows in Leaf, 29 in Seal.
        bool enough = item.count >= need->pieces;
        auto* count = sheet_->add<Label>(share, FONTS_SIZE_SMALL, enough ? Hue::Leaf : Hue::Seal);
        place(count, {20 + caption->size().width, 112}, Left);
    }
    addActions(item);
}

void BagView::addActions(const Award& item) {
    // An item sells if it has a price and the lord has reached level 11. Without a sale the action
    // stands in the middle; with one they take the quarters, the sale on the left.
    bool sells = BagBO::getItemInfo(item.kind, item.id).price > 0 && session<Lord>().level >= SaleLevel;
    // The item is copied into the lambda, as the reference may no longer hold when the tap comes.
    auto* action = sheet_->add<MenuButton>(
        ButtonLook("btn_2", ButtonSize), [this, item] { act(item); }, nameOf(deedFor(item)));
    place(action, {Sheet.width * (sells ? 0.75 : 0.5), 52});
    if (!sells) return;
    auto* sale = sheet_->add<MenuButton>(
        ButtonLook("btn_1", ButtonSize),
        [item] { make<BagSellDlg>(item.kind, item.id, BagSellDlg::Sell)->open(); }, text("BagText", 1));
    place(sale, {Sheet.width * 0.25, 52});
}

void BagView::act(const Award& item) {
    switch (deedFor(item)) {
    case Deed::Inform:
    case Deed::Merge: return make<BagInfoDlg>(item.kind, item.id)->open();
    case Deed::UseSome: return make<BagSellDlg>(item.kind, item.id, BagSellDlg::Use)->open();
    // One is used at once, without a dialog to ask how many.
    case Deed::UseOne: return BagBO::asynUseItem(item.id, 1, {});
    case Deed::FeedHero:
        UIDirector::pushUI(Doors::make("HeroView", Value::record({{"itemId", item.id}})),
                           UIDirector::UI_LEVEL_MIN);
        return;
    }
}
